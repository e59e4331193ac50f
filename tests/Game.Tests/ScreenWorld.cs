using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The whole game with its own content, to be used through its screens. Begin with <see cref="Enter"/> or <see cref="Open"/>.</summary>
public abstract class ScreenWorld : GameWorld {
    protected readonly Screen screen = new();

    protected static UIManager Ui => UIManager.Instance;

    /// <summary>Starts the program, with the saves that the test has made so far.</summary>
    protected void Enter(Stage stage) {
        Launch();
        screen.Enter(stage);
    }

    /// <summary>Starts the program and opens a sample of tests/Bot/Samples.</summary>
    protected void Open(string sample) {
        Launch();
        Sample.Named(sample).Open(screen);
    }

    /// <summary>Ends the game; the next one begins with a new player.</summary>
    protected void DeleteSaves() {
        Loop.End();
        Startup.Reset();
        if (Directory.Exists(Folder("data"))) Directory.Delete(Folder("data"), recursive: true);
    }

    private void Launch() {
        Loop.End();
        Startup.Reset();
        Assert.True(TestGame.Start(Folder("data"), seed: 5));
        // Workers may still be making meshes when the test ends; this folder outlives it.
        Cache.Folder = Path.Combine(AppContext.BaseDirectory, "cache");
    }
}
