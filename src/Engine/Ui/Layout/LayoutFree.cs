namespace Lanternwood.Engine;

/// <summary>Leaves a widget out of its parent's layout.</summary>
public sealed class LayoutFree : Component;
