using System.Diagnostics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// The master bot, which cannot die here, walks all chapters in all modes and the endless mode to room 300. Words behind "Chapters"
/// narrow that: numbers are chapters, "normal", "hero", "hell" and "endless" modes, "Elsa" the hero.
/// "drawn" needs a screen: it draws every room on entry, with an empty cache, and weighs and times it.
/// </summary>
public sealed class Chapters : IBench {
    private const int EndlessRooms = 300;

    private readonly string[] args = Environment.GetCommandLineArgs();
    private readonly List<(int Id, int Triangles, int Calls, int Missing, double Milliseconds)> pictures = [];
    private int lastLevel;

    public void Run() {
        if (args.Contains("drawn")) Window.Open("Bench", 540, 960, hidden: true);
        string folder = Directory.CreateTempSubdirectory("lanternwood-chapters-").FullName;
        TestGame.Start(folder, 1);
        Loop.Draw = null;
        Renderer.Quality = Quality.Levels[0];
        // Nobody hears the bench, but a player's sounds take memory too.
        if (Window.IsOpen) Sounds.PrepareEffects();
        using (var journey = new Journey { IsImmortal = true, EachFrame = EachFrame }) {
            foreach (string word in args.Where(static word => char.IsLetter(word[0]))) {
                if (Enum.TryParse(word, ignoreCase: true, out PlayerRole hero)) Players.Choose(hero);
            }
            foreach (var (chapter, mode) in Walks()) {
                if (!Walk(journey, chapter, mode)) break;
            }
        }
        Console.WriteLine($"at most {Process.GetCurrentProcess().PeakWorkingSet64 / 1e6:0} MB");
        if (Window.IsOpen) Window.Close();
        Directory.Delete(folder, recursive: true);
    }

    private List<(int Chapter, SchemaType Mode)> Walks() {
        var chapters = args.Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse).ToList();
        SchemaType[] all = [SchemaType.NormalSchema, SchemaType.HeroSchema, SchemaType.HellSchema, SchemaType.EndlessSchema];
        var modes = all.Where(mode => args.Contains(Name(mode))).ToList();
        if (modes.Count == 0) modes = [.. chapters.Count > 0 ? all[..^1] : all];
        if (chapters.Count == 0) chapters = [.. Enumerable.Range(1, ChapterManager.GetMaxChapterNum())];
        return [.. modes.SelectMany(mode => (mode == SchemaType.EndlessSchema ? [1] : chapters).Select(chapter => (chapter, mode)))];
    }

    public static string Name(SchemaType mode) => mode.ToString().Replace("Schema", "").ToLowerInvariant();

    /// <summary>False if the bot got stuck.</summary>
    private bool Walk(Journey journey, int chapter, SchemaType mode) {
        journey.Wounds.Clear();
        journey.Stays.Clear();
        journey.Forgive();
        pictures.Clear();
        lastLevel = -1;
        journey.Begin(chapter, mode);
        var run = journey.Play(EndlessRooms + 1);
        Console.WriteLine($"chapter {chapter}, {Name(mode)}: room {run.Rooms} after {run.Seconds / 60:0} min, errors: {journey.Errors.Count}{(run.IsStuck ? ", STUCK in " + run.Room : "")}");
        if (run.IsStuck) return Report(journey, isStuck: true);
        journey.Leave();
        return Report(journey, isStuck: false);
    }

    private bool Report(Journey journey, bool isStuck) {
        foreach (var group in journey.Errors.CountBy(static error => error.Split('\n')[0]).Take(12)) Console.WriteLine($"  {group.Value} x {group.Key}");
        var bosses = journey.Stays.Where(static stay => RowOf(stay.Id).type == LevelType.Boss).GroupBy(static stay => RowOf(stay.Id).monster[0][0]);
        foreach (var fights in bosses.OrderBy(static fights => fights.Key))
            Console.WriteLine($"  boss {fights.Key}: {fights.Average(static stay => stay.Seconds),3:0} s, hits taken {string.Join(' ', fights.Select(static stay => stay.Hits))}");
        Console.WriteLine("  hit by: " + string.Join("  ", journey.Wounds.CountBy(static wound => wound.By).OrderByDescending(static by => by.Value).Take(14).Select(static by => $"{by.Key}: {by.Value}")));
        Console.WriteLine("  slowest: " + string.Join("  ", journey.Stays.OrderByDescending(static stay => stay.Seconds).Take(5).Select(static stay => $"{stay.Id}: {stay.Seconds:0} s")));
        if (pictures.Count > 0) {
            var busiest = pictures.MaxBy(static picture => picture.Triangles);
            Console.WriteLine($"  busiest room {busiest.Id}: {busiest.Triangles / 1000} thousand triangles in {busiest.Milliseconds:0.0} ms; " +
                $"at most {pictures.Max(static picture => picture.Milliseconds):0.0} ms and {pictures.Max(static picture => picture.Calls)} calls; " +
                $"models missing on entry: {pictures.Sum(static picture => picture.Missing)}; {Environment.WorkingSet / 1e6:0} MB, " +
                $"of this {GC.GetGCMemoryInfo().TotalCommittedBytes / 1e6:0} MB for our own objects, which take {GC.GetTotalMemory(false) / 1e6:0} MB");
        }
        return !isStuck;
    }

    private static LevelData RowOf(int id) => StaticGroup<LevelData>.GetStaticInfoById(id)!;

    private void EachFrame() {
        if (Scenes.Active != "SampleScene" || LevelManager.instance is not { curLevelData: not null } level) return;
        if (level.Level != lastLevel) {
            lastLevel = level.Level;
            Strengthen(level);
            if (Window.IsOpen) Draw(level.curLevelID);
        }
    }

    /// <summary>The attack that the chapter expects of a hero, and more health than one blow can take.</summary>
    private static void Strengthen(LevelManager level) {
        const int health = 1_000_000, blowsPerEndlessEnemy = 8;
        var hero = GameManager.instance.player;
        hero.baseMaxHp = health;
        hero.damageValueInfo.baseValue = level.IsEndless
            ? (int)(EndlessManager.GetBaseData(Math.Max(level.Level, 1)).hp / blowsPerEndlessEnemy)
            : ChapterManager.Row(level.chapter)!.heroAtk[(int)level.curSchemaType];
        hero.UpdateAllStats();
    }

    private void Draw(int room) {
        int missing = Node.AllInScene<ModelView>().Count(static view => view.Model?.Prepare().IsCompleted == false);
        foreach (var source in Node.AllInScene<SoundSource>()) source.Clip?.Prepare();
        // The enemies have made their entrance by then.
        Loop.Run(0.7f);
        double median = Enumerable.Range(0, 5).Select(static _ => TimePicture()).Order().ElementAt(2);
        pictures.Add((room, Renderer.Triangles, Renderer.Calls, missing, median));
    }

    private static double TimePicture() {
        long start = Stopwatch.GetTimestamp();
        Window.Show();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
