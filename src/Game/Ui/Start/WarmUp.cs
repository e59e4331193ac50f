namespace Lanternwood.Game;

/// <summary>Uses the seconds of the start-up's bar to have the tables read, and the meshes and pictures made that the menu and the first room need.</summary>
internal static class WarmUp {
    private const string Dioramas = "Model/Diorama";

    private static int Chapter => ChapterManager.Row(UserDataManager.instance.LastChapter.Value)?.chapter ?? 1;

    /// <summary>The largest tables, on any thread: the managers that ask for them all wake in one frame.</summary>
    public static void ReadTables() {
        StaticGroup<LevelData>.ReadAhead("table/table_stage");
        StaticGroup<EnemyData>.ReadAhead("table/table_enemy");
        StaticGroup<SkillTableInfo>.ReadAhead("table/table_skill");
        StaticGroup<EntryInfo>.ReadAhead("table/table_Entry");
        StaticGroup<EquipInfo>.ReadAhead("table/table_Equipment");
        StaticGroup<Achievement>.ReadAhead("table/table_achievement");
    }

    /// <summary>One template a frame, so that the bar moves evenly. Without a window there is nothing to make.</summary>
    public static System.Collections.IEnumerator Steps() {
        if (!Window.IsOpen) yield break;
        RoomMaps.Init();
        RequestCard($"{Dioramas}/{Chapter}");
        foreach (string path in Wanted()) {
            var reading = Task.Run(() => Templates.Load(path)?.Tree);
            while (!reading.IsCompleted) yield return null;
            if (reading.Result is { } tree) Preload.Request(tree);
            yield return null;
        }
        if (!UserDataManager.instance.SelectPlayer.Value) yield break;
        // The other chapters' cards come last, one after the other: they begin out of sight.
        foreach (string path in Resources.In(Dioramas, ".clay")) {
            RequestCard(path);
            while (Pictures.Busy) yield return null;
        }
    }

    private static void RequestCard(string diorama) {
        // Cards are scaled down on most screens, but a picture's pixels are made for its size without that.
        const float Size = 600;
        Preload.Request(Pictures.Load(diorama)!, new(Size));
    }

    private static IEnumerable<string> Wanted() {
        string[] menu = ["Scene/MainScene", "PanelPrefab/Ui/AlertPanel"];
        string[] run = [
            "PanelPrefab/Ui/InterludePanel", "Scene/SampleScene",
            .. Resources.In($"LevelMap/Chapter{Chapter}/FirstLevel", RoomMaps.Extension),
            .. Resources.In($"Chapter/{Chapter}", RoomMaps.Extension), .. Resources.In($"Chapter/{Chapter}", ".xml"),
        ];
        return UserDataManager.instance.SelectPlayer.Value ? menu.Concat(run) : run.Concat(menu);
    }
}
