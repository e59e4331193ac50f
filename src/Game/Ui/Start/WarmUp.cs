using System.Collections;

namespace Lanternwood.Game;

/// <summary>
/// Has tables read, and meshes and pictures made, while the player still
/// looks at something else. Without a window there is nothing to make.
/// </summary>
internal static class WarmUp {
    private const string Dioramas = "Model/Diorama";
    /// <summary>Virtual pixels. Another size stands in until the right one is made.</summary>
    private const float CardSize = 600, IconSize = 120;
    /// <summary>One run rarely brings more account levels.</summary>
    private const int LevelsAhead = 3;

    /// <summary>The menu, and the panels over it that show the most pictures.</summary>
    private static readonly string[] menu = [
        "Scene/MainScene", "PanelPrefab/Ui/AlertPanel", "PanelPrefab/LiveOps/SevenDayPanel",
        "PanelPrefab/Chapters/AdventureRewardPanel", "PanelPrefab/LiveOps/AlertPanel_MiniShop",
    ];

    private static int Chapter => ChapterManager.Row(UserDataManager.instance.LastChapter.Value)?.chapter ?? 1;

    /// <summary>The largest tables, on any thread: the managers that ask for them all wake in one frame.</summary>
    public static void ReadTables() {
        StaticGroup<LevelData>.ReadAhead();
        StaticGroup<EnemyData>.ReadAhead();
        StaticGroup<SkillTableInfo>.ReadAhead();
        StaticGroup<EntryInfo>.ReadAhead();
        StaticGroup<EquipInfo>.ReadAhead();
        StaticGroup<Achievement>.ReadAhead();
    }

    /// <summary>During the start-up's bar: the menu and the first room.</summary>
    public static IEnumerator ForStart() {
        if (!Window.IsOpen) yield break;
        RoomMaps.Init();
        Request(Pictures.Load($"{Dioramas}/{Chapter}"), CardSize);
        foreach (var step in Prepare(Wanted())) yield return step;
        RequestRewards();
        if (!UserDataManager.instance.SelectPlayer.Value) yield break;
        // The other chapters' cards come last, one after the other: they begin out of sight.
        foreach (string path in Resources.In(Dioramas, ".clay")) {
            Request(Pictures.Load(path), CardSize);
            while (Pictures.Busy) yield return null;
        }
    }

    /// <summary>At the end of a run, or when the player is about to give it up. A new player has not seen the menu yet.</summary>
    public static IEnumerator ForMenu() {
        if (!Window.IsOpen) yield break;
        RequestRewards();
        foreach (var step in Prepare(menu)) yield return step;
    }

    /// <summary>In a room where the hero may meet somebody: the events' panels, and what these may offer.</summary>
    public static IEnumerator ForEvents(LevelData room) {
        if (!Window.IsOpen || room.events.Length == 0) yield break;
        var panels = Resources.In("PanelPrefab/Events", ".xml").Where(static path => path.EndsWith("Panel", StringComparison.Ordinal));
        foreach (var step in Prepare(panels)) yield return step;
        foreach (var row in room.events.Select(static unit => EventManager.GetEventInfoByID(unit.eventID)).OfType<EventTableInfo>()) {
            foreach (var picture in row.RewardPictures) Request(picture, IconSize);
            yield return null;
        }
    }

    /// <summary>One template a frame, so that no frame takes long.</summary>
    private static IEnumerable<object?> Prepare(IEnumerable<string> templates) {
        foreach (string path in templates) {
            var reading = Task.Run(() => Templates.Load(path)?.Tree);
            while (!reading.IsCompleted) yield return null;
            if (reading.Result is { } tree) Preload.Request(tree);
            yield return null;
        }
    }

    /// <summary>Rewards are put into their panels only when these open, and the chests among them take longest.</summary>
    private static void RequestRewards() {
        foreach (var box in Enum.GetValues<BoxType>()) Request(RewardLook.Box(box).Icon, IconSize);
        var levels = UserDataManager.instance.GetAllAdventureReward().Where(static reward => reward.state != RewardState.Claimed);
        foreach (var reward in levels.Take(LevelsAhead)) Request(reward.Icon, IconSize);
    }

    private static void Request(Picture? picture, float size) {
        if (picture is not null) Preload.Request(picture, new(size));
    }

    private static IEnumerable<string> Wanted() {
        string[] run = [
            "PanelPrefab/Ui/InterludePanel", "Scene/SampleScene",
            .. Resources.In($"LevelMap/Chapter{Chapter}/FirstLevel", RoomMaps.Extension),
            .. Resources.In($"Chapter/{Chapter}", RoomMaps.Extension), .. Resources.In($"Chapter/{Chapter}", ".xml"),
        ];
        return UserDataManager.instance.SelectPlayer.Value ? menu.Concat(run) : run.Concat(menu);
    }
}
