namespace Lanternwood.Engine;

/// <summary>A scene that is being loaded.</summary>
public sealed class SceneLoad(string name) {
    private Task? reading;

    public string Name { get; } = name;
    /// <summary>The switch may happen. Until then the running scene goes on.</summary>
    public bool Allowed { get; set; }
    /// <summary>Additive: loaded beside the running scene, not in its place.</summary>
    internal bool Adds { get; init; }
    public bool Done { get; internal set; }
    private bool Ready => reading is null or { IsCompleted: true };

    /// <summary>0 to 0.9 while held back, 1 when the scene is loaded.</summary>
    public float Progress => Done ? 1 : Ready ? 0.9f : 0.3f;

    internal void WaitUntilRead() => reading?.Wait();

    internal void ReadAhead(Action read) => reading = Task.Run(() => {
        try { read(); }
        catch (Exception error) { Log.Exception(error, "reading ahead " + Name); }
    });
}
