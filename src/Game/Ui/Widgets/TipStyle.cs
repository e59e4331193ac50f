namespace Lanternwood.Game;

/// <summary>A framed toast is large and replaces the framed one before it; a plain one is small and bare.</summary>
public enum TipStyle { Plain, Framed }
