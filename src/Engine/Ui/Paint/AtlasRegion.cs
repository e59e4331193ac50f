namespace Lanternwood.Engine;

/// <summary>A place on a texture, from its upper left (0, 0) to its lower right (1, 1).</summary>
internal readonly record struct AtlasRegion(uint Texture, Vector2 Min, Vector2 Max);
