namespace Lanternwood.Engine;

/// <summary>One number of a position or size.</summary>
public enum Axis { X, Y, Z }
