namespace Lanternwood.Engine;

/// <summary>How a <see cref="Ground"/> is painted. The shader has the same numbers.</summary>
public enum GroundStyle {
    Meadow,
    /// <summary>A quilt of cloud in the sky; its water is holes, with the land far below.</summary>
    Clouds,
    /// <summary>Marble with gold inlay between brickwork; its paving and its path are carpet.</summary>
    Hall,
}
