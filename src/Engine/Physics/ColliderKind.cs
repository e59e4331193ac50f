namespace Lanternwood.Engine;

public enum ColliderKind {
    /// <summary>Stops bodies and is stopped.</summary>
    Solid,
    /// <summary>Tells of every contact along its way, but neither stops nor pushes: bullets.</summary>
    Pass,
    /// <summary>Tells who enters, stays and leaves.</summary>
    Trigger,
}
