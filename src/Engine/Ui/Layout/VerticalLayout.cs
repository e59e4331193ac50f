namespace Lanternwood.Engine;

/// <summary>Children below each other.</summary>
public sealed class VerticalLayout : LineLayout { protected override bool Down => true; }
