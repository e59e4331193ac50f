using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The game with a player's profile, which has Ali Baba chosen.</summary>
public abstract class ProfileWorld : ScreenWorld {
    protected static UserDataManager Profile => UserDataManager.instance;

    /// <summary>Collects the named events from now on, each with its first argument.</summary>
    protected List<string> Listen(params string[] names) {
        var heard = new List<string>();
        foreach (string name in names) this.AddEventListener(name, e => heard.Add($"{name} {e.Args?[0]}".TrimEnd()));
        return heard;
    }

    protected void Relaunch() => Enter(Stage.Menu);
}
