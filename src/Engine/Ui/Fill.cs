namespace Lanternwood.Engine;

/// <summary>How much of an image is seen when it shows an amount.</summary>
public enum Fill { Whole, Horizontal, Vertical, Radial }
