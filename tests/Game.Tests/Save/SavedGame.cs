namespace Lanternwood.Game.Tests;

/// <summary>A player's data folder for one test.</summary>
[Collection("game")]
public abstract class SavedGame : IDisposable {
    protected readonly string Folder = Directory.CreateTempSubdirectory("lanternwood-").FullName;
    protected readonly List<string> Lines = [];

    protected SavedGame() {
        Loop.Init(Path.Combine(Folder, "resources"));
        Log.Written += Keep;
        Start();
    }

    protected void Start() {
        Assert.True(AppFolders.Init(Folder));
        DataCoder.Init();
    }

    protected void Restart(Action? between = null) {
        DataCoder.Reset();
        between?.Invoke();
        Start();
    }

    protected string InStore(string name) => Path.Combine(Folder, "DC", name);

    public void Dispose() {
        Log.Written -= Keep;
        DataCoder.Reset();
        AppFolders.Reset();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    private void Keep(Log.Kind kind, string text) => Lines.Add(text);
}
