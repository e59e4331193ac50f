namespace Lanternwood.Engine;

/// <summary>The upright box around something in the world; extents are half its sides.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents) {
    public Vector3 Min => Center - Extents;
    public Vector3 Max => Center + Extents;
}
