namespace Lanternwood.Engine;

/// <summary>Solid clay, a piece taken away, or only colour on what is there.</summary>
internal enum ShapeUse { Add, Cut, Paint }
