namespace Lanternwood.Engine;

/// <summary>How a <see cref="Ground"/> is painted. The shader has the same numbers.</summary>
public enum GroundStyle {
    Meadow,
    /// <summary>A quilt of cloud in the sky; its water is holes.</summary>
    Clouds,
    /// <summary>Marble between brickwork; its paving and its path are carpet.</summary>
    Hall,
}
