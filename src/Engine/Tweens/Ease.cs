namespace Lanternwood.Engine;

/// <summary>How a value gets from its start to its end. "In" starts slowly, "Out" ends slowly.</summary>
public enum Ease {
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
    InBack, OutBack, OutBounce, OutElastic,
    /// <summary>Stays at the start and jumps at the end.</summary>
    Hold,
}
