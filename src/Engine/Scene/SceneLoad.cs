namespace Lanternwood.Engine;

/// <summary>A scene that is being loaded.</summary>
public sealed class SceneLoad(string name) {
    private Task? reading;

    public string Name { get; } = name;
    /// <summary>The switch may happen. Until then the running scene goes on.</summary>
    public bool Allowed { get; set; }
    /// <summary>Additive: loaded beside the running scene, not in its place.</summary>
    internal bool Adds { get; init; }

    internal void WaitUntilRead() => reading?.Wait();

    internal void ReadAhead(Action read) => reading = Task.Run(() => {
        try { read(); }
        catch (Exception error) { Log.Exception(error, "reading ahead " + Name); }
    });
}
