namespace Lanternwood.Game;

/// <summary>Sets the game up in the order that its parts rely on, and asks for its first scene.</summary>
public static class Startup {
    /// <summary>False when another running game has this player's data, or none can be kept there.</summary>
    public static bool Init(string dataFolder, ulong seed, string? resources = null, OpenServices? builtInServices = null) {
        if (!DataFolderLock.Take(dataFolder)) return false;
        SetUp(seed, resources, builtInServices);
        return true;
    }

    /// <summary>After <see cref="DataFolderLock.Take"/>. It needs no window and may run on any thread.</summary>
    /// <param name="builtInServices">Without them, and without servers named in services.ini, the game is offline.</param>
    public static void SetUp(ulong seed, string? resources = null, OpenServices? builtInServices = null) {
        Cache.Folder = Path.Combine(Device.DataFolder, "cache");
        Loop.Init(resources ?? Resources.Locate(), seed);
        BattleLayers.Init();
        StoredSettings.Init();
        Loop.Exiting += StoredSettings.Reset;
        Loop.Exiting += DeviceSecrets.Reset;
        ServiceSettings.Init(builtInServices);
        Scenes.Build.AddRange(["LoadingScene", "MainScene", "SampleScene"]);
        VekUtils.Init();
        Scenes.Load(0);
    }

    /// <summary>Reads the first scene and has the workers make its meshes.</summary>
    public static void PreloadTitle() {
        if (Templates.Load("Scene/" + Scenes.Build[0]) is { } title) Preload.Request(title.Tree);
    }

    /// <summary>
    /// Writes what is left to save and forgets the game, as the end of the process would, so that another can start. Whoever starts
    /// several games calls it before the first one too: that call notes what "forgotten" is.
    /// </summary>
    public static void Reset() {
        // The stores finish writing while the data folder is still ours.
        DataCoder.Reset();
        StoredSettings.Reset();
        DeviceSecrets.Reset();
        DataFolderLock.Release();
        Statics.Reset();
        // Settings of the engine that the game changes.
        Cache.Folder = null;
        WebRequest.UseHandler(null);
        Quality.Most = Quality.Levels.Length - 1;
        Joystick.LettersSteer = true;
        Text.Translate = null;
        Log.ErrorsOnly = false;
    }
}
