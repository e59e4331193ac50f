namespace Lanternwood.Game;

/// <summary>Uses the seconds of the start-up's bar to have the meshes and pictures made that the menu and the first room need.</summary>
internal static class WarmUp {
    private const string Dioramas = "Model/Diorama";

    private static int Chapter => ChapterManager.Row(UserDataManager.instance.LastChapter.Value)?.chapter ?? 1;

    /// <summary>One template a frame, so that the bar moves evenly. Without a window there is nothing to make.</summary>
    public static System.Collections.IEnumerator Steps() {
        if (!Window.IsOpen) yield break;
        RoomMaps.Init();
        Models.Load($"{Dioramas}/{Chapter}").Prepare();
        foreach (string path in Wanted()) {
            if (Templates.Load(path) is { } template) Preload.Request(template.Tree);
            yield return null;
        }
        if (!UserDataManager.instance.SelectPlayer.Value) yield break;
        // The other chapters' cards come last, one after the other: they begin out of sight.
        foreach (string path in Resources.In(Dioramas, ".clay")) {
            var meshing = Models.Load(path).Prepare();
            while (!meshing.IsCompleted) yield return null;
        }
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
