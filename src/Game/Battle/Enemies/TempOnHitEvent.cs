namespace Lanternwood.Game;

/// <summary>What the next shots do when they hit.</summary>
public struct TempOnHitEvent {
    public string MethodName, args;
}
