namespace Lanternwood.Bot;

/// <summary>Something on the floor plan that hurts: a disc, or a lane along <see cref="Length"/>, which may move.</summary>
/// <param name="Radius">Of the thing alone, without the hero's.</param>
internal readonly record struct Threat(Vector2 Place, float Radius, Vector2 Velocity = default) {
    public Vector2 Length { get; init; }
    /// <summary>Seconds from now between which it hurts.</summary>
    public float From { get; init; }
    public float Until { get; init; } = float.PositiveInfinity;

    /// <summary>From a point to its edge, so many seconds from now; below 0 inside.</summary>
    public float Distance(Vector2 point, float time) {
        if (time < From || time > Until) return float.PositiveInfinity;
        var offset = point - Place - Velocity * time;
        if (Length != default) offset -= Length * Math.Clamp(Vector2.Dot(offset, Length) / Length.LengthSquared(), 0, 1);
        return offset.Length() - Radius;
    }
}
