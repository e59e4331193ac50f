namespace Lanternwood.Engine;

/// <summary>Children side by side.</summary>
public sealed class HorizontalLayout : LineLayout { protected override bool Down => false; }
