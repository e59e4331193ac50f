using System.Collections;

namespace Lanternwood.Game;

/// <summary>Keeps the meshes of the chapter that is played in memory, and those of no other.</summary>
public sealed class ChapterModels : Component {
    private const int ModelsPerChapter = 100;
    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(8);

    private readonly HashSet<Model> held = [];
    private int chapter;

    /// <summary>
    /// For a room that has just been built, while the screen is covered: waits for what it shows. The first room of a chapter also
    /// releases the last chapter's meshes and has this one's made in the background. Without a window there is nothing to make.
    /// </summary>
    public void EnterRoom(int roomChapter) {
        if (!Window.IsOpen) return;
        var shown = Node.AllInScene<ModelView>().Select(static view => view.Model).OfType<Model>().ToHashSet();
        Task.WaitAll([.. shown.Select(static model => model.Prepare())], longestWait);
        if (roomChapter != chapter) EnterChapter(roomChapter, shown);
        // In the background: left to itself, garbage piles up to 40 MB in a chapter.
        else GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        Window.ReturnMemory();
    }

    private void EnterChapter(int roomChapter, HashSet<Model> shown) {
        chapter = roomChapter;
        foreach (var model in held.Except(shown)) model.Release();
        held.Clear();
        // Nobody sees the pause now, and the new meshes and music then take the place of the old instead of coming on top.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Run(Prepare(chapter));
    }

    /// <summary>One model at a time, so that the fight keeps the other cores.</summary>
    private IEnumerator Prepare(int wanted) {
        // Shots and the figures of events appear without a covered screen, in every chapter.
        foreach (var model in Resources.In("Model/Bullet", ".clay").Concat(Resources.In("Model/Event", ".clay")).Select(Models.Load)) {
            while (!model.Prepare().IsCompleted) yield return null;
        }
        foreach (string path in TemplatesOf(wanted)) {
            foreach (var model in ModelsOf(path)) {
                if (wanted != chapter) yield break;
                held.Add(model);
                while (!model.Prepare().IsCompleted) yield return null;
            }
            yield return null;
        }
    }

    private static List<Model> ModelsOf(string template) =>
        [.. Templates.Load(template)?.Tree.GetAllBelow<ModelView>(inactive: true).Select(static view => view.Model).OfType<Model>() ?? []];

    private static List<string> TemplatesOf(int chapter) {
        var met = StaticGroup<LevelData>.Infos.Values.Where(row => row.chapter == chapter)
            .SelectMany(static row => row.monster)
            .SelectMany(static group => group).ToHashSet();
        // Those that are only summoned stand in no room's row.
        var enemies = StaticGroup<EnemyData>.Infos.Values.Where(row => met.Contains((int)row.Id) || row.model / ModelsPerChapter == chapter);
        return [
            .. enemies.Select(static row => $"Monster/{row.model}").Distinct(),
            .. Resources.In($"Chapter/{chapter}/", RoomMaps.Extension), .. Resources.In($"Chapter/{chapter}/", ".xml"),
            .. Resources.In($"LevelMap/Chapter{chapter}/", RoomMaps.Extension),
        ];
    }
}
