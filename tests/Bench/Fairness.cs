using System.Numerics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// Counts how often the master bot is hit in each boss room, and by what. The hero has no skills and is just so strong that a boss
/// takes the same number of blows whatever the tables say. Words behind "Fairness": numbers are chapters, or a room's first enemy,
/// "hero", "hell" and "endless" modes, "Elsa" the hero, "careful" the bot's level, "x10" the fights a room; "ordinary" takes
/// the normal rooms instead.
/// </summary>
public sealed class Fairness : IBench {
    private const int BlowsPerBoss = 65, BlowsPerEnemy = 4, Health = 1_000_000;
    private const float Patience = 240;

    private readonly string[] args = Environment.GetCommandLineArgs();
    private readonly List<string> causes = [];

    public void Run() {
        string folder = Directory.CreateTempSubdirectory("lanternwood-fairness-").FullName;
        TestGame.Start(folder, 1);
        Loop.Draw = null;
        using (var journey = new Journey { Player = args.Contains("careful") ? Walker.Careful : Walker.Master }) {
            foreach (string word in args.Where(static word => char.IsLetter(word[0]))) {
                if (Enum.TryParse(word, ignoreCase: true, out PlayerRole hero)) Players.Choose(hero);
            }
            var mode = Enum.GetValues<SchemaType>().FirstOrDefault(mode => args.Contains(Chapters.Name(mode)));
            journey.Begin(1, mode);
            int fights = args.Where(static word => word[0] == 'x').Select(static word => int.Parse(word[1..])).FirstOrDefault(5);
            var all = Rows(mode).SelectMany(row => Measure(journey, row, fights)).ToList();
            Console.WriteLine($"fairness: {all.Count} fights, {all.Average():0.00} hits on average, at most {all.Max()}, errors: {journey.Errors.Count}");
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>For each map the row with the most enemies.</summary>
    private List<LevelData> Rows(SchemaType mode) {
        var type = args.Contains("ordinary") ? LevelType.Normal : LevelType.Boss;
        var numbers = args.Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse).ToList();
        return [.. StaticGroup<LevelData>.Infos.Values
            .Where(row => row.type == type && row.isUse[(int)mode] != 0)
            .Where(row => numbers.Count == 0 || numbers.Contains(row.chapter) || numbers.Contains(row.monster[0][0] % 10_000))
            .GroupBy(static row => row.scene)
            .OrderBy(static rows => rows.Key)
            .Select(static rows => rows.MaxBy(static row => row.monster[0].Count())!)];
    }

    private List<int> Measure(Journey journey, LevelData row, int fights) {
        causes.Clear();
        float began = Time.Now;
        var hits = Enumerable.Range(0, fights).Select(_ => Fight(journey, row)).ToList();
        var worst = causes.CountBy(static cause => cause).OrderByDescending(static cause => cause.Value).Take(5);
        Console.WriteLine($"{row.scene} {row.monster[0][0]}: {(Time.Now - began) / fights,3:0} s, hits {string.Join(' ', hits)}   " +
            string.Join(", ", worst.Select(static cause => $"{cause.Value} x {cause.Key}")));
        return hits;
    }

    private int Fight(Journey journey, LevelData row) {
        Enter(journey, row);
        var hero = GameManager.instance.player;
        int before = causes.Count;
        float end = Time.Now + Patience;
        while (EnemyManager.instance.GetEnemyCount() > 0 && Time.Now < end) {
            hero.currentHp = hero.maxHp;
            journey.Chooser.Answer(journey.Screen);
            journey.Player.Play();
            string? shot = NameOfNear<BulletBase>(hero);
            journey.Step();
            if (hero.currentHp < hero.maxHp && !hero.lastHit.attributePersistence) causes.Add(Cause(hero, shot));
        }
        if (Time.Now >= end) Console.WriteLine($"{row.scene}: not won in {Patience} s");
        return causes.Count - before;
    }

    private static void Enter(Journey journey, LevelData row) {
        var level = LevelManager.instance;
        var enemies = EnemyManager.instance;
        foreach (var chapter in StaticGroup<ChapterTableInfo>.Infos.Values) chapter.exp = 0;
        foreach (var enemy in enemies.enemyList.ToArray()) enemy.Node.DestroyNow();
        MapManager.instance.ClearTrash();
        Tweens.Kill(level);
        level.DestroyALLEvent();
        level.usedLevelID.Clear();
        level.bossModeID.Clear();
        level.enemyBuffsList = [];
        level.Level = 1;
        level.isSoldierLevelID = (int)row.Id;
        level.SwitchLevel(isFirst: false);
        // The enemies have their health after their first frame.
        journey.Step();
        var hero = GameManager.instance.player;
        hero.baseMaxHp = Health;
        hero.damageValueInfo.baseValue = row.type == LevelType.Boss
            ? enemies.GetAllEnemyHp() / BlowsPerBoss
            : (int)enemies.enemyList.Average(static enemy => enemy.maxHp) / BlowsPerEnemy;
        hero.UpdateAllStats();
    }

    /// <summary>Who it was, in which clip, and with what.</summary>
    private static string Cause(CharacterPlayer hero, string? shot) {
        if (hero.lastHit.source is not CharacterEnemy enemy) return "trap";
        string means = hero.lastHit.SourceType == DamageSource.Collision ? "touch" : NameOfNear<ExplosionBase>(hero) ?? shot ?? "other";
        return $"{enemy.data.Id} {(enemy.Alive() ? enemy.anim?.Current().Name : "Dead")} {means}";
    }

    private static string? NameOfNear<T>(CharacterPlayer hero) where T : Component {
        const float reach = 3;
        var nearest = MapManager.instance.trashPool!.GetAllBelow<T>()
            .Where(static thing => thing is ExplosionBase { toTag: "Player" } or BulletBase { finalDamageInfo.source: CharacterEnemy })
            .MinBy(Distance);
        return nearest is not null && Distance(nearest) < reach ? nearest.Node.Name : null;

        float Distance(T thing) => Vector3.Distance(thing.Node.Position.Flat(), hero.Node.Position);
    }
}
