namespace Lanternwood.Engine;

/// <summary>What all corners of one quad follow from: values that change evenly between two opposite corners.</summary>
internal readonly record struct Brush(Vector2 Min, Vector2 Max, Vector2 UvMin, Vector2 UvMax, Color Top, Color Bottom, Vector4 Shape, uint Texture);
