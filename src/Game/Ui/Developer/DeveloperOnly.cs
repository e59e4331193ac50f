namespace Lanternwood.Game;

/// <summary>Makes a template below its node when the game runs in developer mode.</summary>
public sealed class DeveloperOnly : Component {
    /// <summary>A path, so that players' games never read the template.</summary>
    [Authored] public string path = "";

    protected override void OnStart() {
        if (GameManager.instance.OrNone() is { noSDK: true }) Templates.Load(path)?.Make(Node);
    }
}
