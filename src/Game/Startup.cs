namespace Lanternwood.Game;

/// <summary>Sets the game up in the order that its parts rely on, and asks for its first scene.</summary>
public static class Startup {
    /// <summary>False when another running game has this player's data, or none can be kept there.</summary>
    public static bool Init(string dataFolder, ulong seed) {
        if (!AppFolders.Init(dataFolder)) return false;
        Cache.Folder = Path.Combine(Device.DataFolder, "cache");
        Loop.Init(Resources.Locate(), seed);
        BattleLayers.Init();
        StoredSettings.Init();
        Loop.Exiting += StoredSettings.Reset;
        Scenes.Build.AddRange(["LoadingScene", "MainScene", "SampleScene"]);
        VekUtils.Init();
        Scenes.Load(0);
        return true;
    }
}
