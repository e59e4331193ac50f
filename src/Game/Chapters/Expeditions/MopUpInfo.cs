namespace Lanternwood.Game;

/// <summary>Marks a node of the expedition screens; it does nothing.</summary>
public sealed class MopUpInfo : Component;
