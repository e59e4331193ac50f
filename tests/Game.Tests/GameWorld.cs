global using System.Numerics;
global using Lanternwood.Engine;
using Lanternwood.Bot;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Lanternwood.Game.Tests;

/// <summary>A fresh game for one test, with a data folder and content of its own, without window or sound.</summary>
public abstract class GameWorld : IDisposable {
    private readonly string folder = Directory.CreateTempSubdirectory("lanternwood-").FullName;
    private readonly ErrorLog errors = new();
    private string? shipped;
    protected readonly List<string> Lines = [];

    protected GameWorld() {
        Device.Clock = static () => TestClock.Noon;
        Device.Locale = "en-US";
        Device.Version = "1.0.0";
        Device.Online = static () => false;
        Background.IsAwaited = false;
        Content("table/VekInitArgs.ini", "[A]");
        Content("table/table_sdk.json", """{"Android": {"id": "Android", "packageId": "test"}}""");
        Start();
        Log.Written += Keep;
    }

    /// <summary>Any other error line fails the test.</summary>
    protected void ExpectErrors(params string[] pieces) => errors.Expect(pieces);

    protected string Folder(string name) => Path.GetFullPath(name, folder);

    /// <summary>Writes a piece of content; the game sees it at once.</summary>
    protected void Content(string path, string text) {
        string file = Path.Combine(folder, "resources", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        Resources.Init(Path.Combine(folder, "resources"));
    }

    /// <summary>A file of the save store.</summary>
    protected string InStore(string name) => Folder("data/DC/" + name);

    /// <summary>Ends the game properly and begins a new run with the same saves, or with what was done to them in between.</summary>
    protected void Restart(Action? between = null) {
        Loop.End();
        Startup.Reset();
        between?.Invoke();
        Start();
    }

    protected static void Frames(int count) {
        for (int i = 0; i < count; i++) Loop.Frame(0.02f);
    }

    /// <summary>Begins anew with the content that players get.</summary>
    protected void UseShippedContent() {
        shipped = Resources.Locate();
        Start();
    }

    protected void Start() {
        Startup.Reset();
        Loop.Init(shipped ?? Path.Combine(folder, "resources"));
        Assert.True(DataFolderLock.Take(Folder("data")));
        DataCoder.Init();
        WebTime.Trust(Device.Clock());
    }

    private void Keep(Log.Kind kind, string text) => Lines.Add(text);

    public virtual void Dispose() {
        Log.Written -= Keep;
        Startup.Reset();
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
        errors.Dispose();
    }
}
