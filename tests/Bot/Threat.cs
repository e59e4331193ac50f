namespace Lanternwood.Bot;

/// <summary>Something on the floor plan that hurts: a disc, or a lane along <see cref="Length"/>, which may move.</summary>
/// <param name="Radius">Of the thing alone, without the hero's.</param>
internal readonly record struct Threat(Vector2 Place, float Radius, Vector2 Velocity = default) {
    public Vector2 Length { get; init; }
    /// <summary>Radians a second by which the lane turns about its start.</summary>
    public float Turn { get; init; }
    /// <summary>1 for what surely hurts.</summary>
    public float Weight { get; init; } = 1;
    /// <summary>Seconds from now between which it hurts.</summary>
    public float From { get; init; }
    public float Until { get; init; } = float.PositiveInfinity;

    /// <summary>From a point to its edge, so many seconds from now; below 0 inside.</summary>
    public float Distance(Vector2 point, float time) {
        if (time < From || time > Until) return float.PositiveInfinity;
        var offset = point - Place - Velocity * time;
        var lane = Turn == 0 ? Length : Vector2.Transform(Length, Matrix3x2.CreateRotation(Turn * time));
        if (lane != default) offset -= lane * Math.Clamp(Vector2.Dot(offset, lane) / lane.LengthSquared(), 0, 1);
        return offset.Length() - Radius;
    }
}
