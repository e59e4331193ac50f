namespace Lanternwood.Game;

/// <summary>What the next shots do where they hit, and the name of the blast or strike for it.</summary>
public readonly record struct TempOnHitEvent(Action<BulletBase, string>? Method, string Args);
