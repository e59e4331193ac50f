using Lanternwood.Services;

namespace Lanternwood.Bot;

public static class TestGame {
    /// <summary>Starts the game as the program does, with the built-in services, but their answers come in the same frames every time.</summary>
    public static bool Start(string dataFolder, ulong seed, string? resources = null, OpenServices? services = null) {
        Background.IsAwaited = true;
        if (!Startup.Init(dataFolder, seed, resources, services ?? BuiltInServices.Open)) return false;
        WebTime.Trust(Device.Clock());
        return true;
    }

    /// <summary>The same services and time for a game that is set up by hand, before <see cref="VekUtils.Init"/>.</summary>
    public static void OpenServices() {
        Background.IsAwaited = true;
        ServiceSettings.Init(BuiltInServices.Open);
        WebTime.Trust(Device.Clock());
    }

    /// <summary>What rooms, fighters and shots rely on, for those who show or measure them without the game around them.</summary>
    public static void SetUpBattle() {
        Loop.Init(Resources.Locate());
        BattleLayers.Init();
        ObjectPool.Init();
        RoomMaps.Init();
    }
}
