namespace Lanternwood.Engine;

/// <summary>What nodes and components have in common: an id, and that they can be destroyed.</summary>
public abstract class Thing {
    private static int lastId;

    /// <summary>Unique and stable while the process runs.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>Destroyed. Fields stay readable, operations do nothing.</summary>
    public bool Gone { get; internal set; }
}
