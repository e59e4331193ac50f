using System.Diagnostics;
using Lanternwood.Bot;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// A bot plays whole runs: how far it comes, what fells it, what goes wrong. "dotnet run -c Release --project tests/Bench -- Runs 200"
/// plays so many. Behind it: "novice", "careful" or "master" plays; a hero's name ("Elsa") chooses him;
/// "immortal" walks every run to its end; "rooms" and "hits" tell more.
/// </summary>
public sealed class Runs : IBench {
    public void Run() {
        string[] args = Environment.GetCommandLineArgs();
        int count = args.Select(static a => int.TryParse(a, out int n) ? n : 0).Max();
        if (count == 0) count = 5;
        string folder = Directory.CreateTempSubdirectory("lanternwood-runs-").FullName;
        TestGame.Start(folder, 1);
        using var journey = new Journey {
            IsImmortal = args.Contains("immortal"),
            Player = args.Contains("novice") ? Walker.Novice : args.Contains("careful") ? Walker.Careful : Walker.Master,
        };
        foreach (string word in args) {
            if (char.IsLetter(word[0]) && Enum.TryParse(word, ignoreCase: true, out PlayerRole hero)) Players.Choose(hero);
        }
        var runs = new List<Journey.Run>();
        long start = Stopwatch.GetTimestamp();
        while (runs.Count < count) {
            var run = journey.Play();
            runs.Add(run);
            if (run.IsStuck) {
                Console.WriteLine("STUCK in " + run.Room);
                break;
            }
            journey.Again();
        }
        GC.Collect();
        Console.WriteLine($"{runs.Count} runs, {runs.Sum(static r => r.Seconds) / 3600:0.0} h of play in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s, {GC.GetTotalMemory(false) / 1e6:0} MB, errors: {journey.Errors.Count}");
        foreach (var group in journey.Errors.GroupBy(static e => e).OrderByDescending(static g => g.Count()).Take(12)) Console.WriteLine($"  {group.Count()} x {group.Key.Split('\n')[0]}");

        int[] reached = [.. runs.Select(static r => r.Rooms).Order()];
        Console.WriteLine($"room reached: a tenth {reached[reached.Length / 10]}, half {reached[reached.Length / 2]}, best tenth {reached[reached.Length * 9 / 10]}, best {reached[^1]}, mean {reached.Average():0.0}; " +
            $"the first boss was met by {Share(static r => r >= 10)} %, beaten by {Share(static r => r > 10)} %");
        Console.WriteLine("felled by: " + string.Join("  ", runs.Where(static r => r.Killer.Length > 0).GroupBy(static r => r.Killer).OrderByDescending(static g => g.Count()).Select(static g => $"{g.Key}: {g.Count()}")));
        Console.WriteLine("felled in: " + string.Join("  ", runs.Where(static r => r.Killer.Length > 0).GroupBy(static r => r.Rooms).OrderBy(static g => g.Key).Select(static g => $"{g.Key}: {g.Count()}")));
        Console.WriteLine("buttons pressed: " + string.Join("  ", journey.Chooser.Encounters.Answered.Select(static a => $"{a.Key}: {a.Value}")));
        if (args.Contains("rooms")) PrintRooms(journey, runs);
        if (args.Contains("hits")) PrintHits(journey);

        int Share(Func<int, bool> what) => reached.Count(what) * 100 / reached.Length;
    }

    private static void PrintRooms(Journey journey, List<Journey.Run> runs) {
        var lost = journey.Wounds.ToLookup(static w => w.Level);
        Console.WriteLine("level  cleared  fell  seconds (slowest tenth)  health lost  left");
        foreach (var level in journey.Stays.GroupBy(static s => s.Level).OrderBy(static g => g.Key)) {
            float[] seconds = [.. level.Select(static s => s.Seconds).Order()];
            int fell = runs.Count(r => r.Rooms == level.Key && r.Killer.Length > 0);
            Console.WriteLine($"{level.Key,5} {seconds.Length,8} {fell,5} {seconds.Average(),8:0.0} {seconds[seconds.Length * 9 / 10],9:0.0} {lost[level.Key].Sum(static w => w.Lost) / (seconds.Length + fell),18:0%} {level.Average(static s => s.Health),5:0%}");
        }
        Console.WriteLine("slowest: " + string.Join("  ", journey.Stays.GroupBy(static s => s.Id).Select(static g => (g.Key, Seconds: g.Average(static s => s.Seconds)))
            .OrderByDescending(static r => r.Seconds).Take(16).Select(static r => $"{r.Key}: {r.Seconds:0}")));
        var visits = journey.Stays.ToLookup(static s => s.Id);
        Console.WriteLine("hardest: " + string.Join("  ", journey.Wounds.GroupBy(static w => w.Id).Where(g => visits[g.Key].Count() > 2).Select(g => (g.Key, Lost: g.Sum(static w => w.Lost) / visits[g.Key].Count()))
            .OrderByDescending(static r => r.Lost).Take(24).Select(static r => $"{r.Key}: {r.Lost:0%}")));
    }

    private static void PrintHits(Journey journey) {
        Console.WriteLine("by            hits  each worst  all");
        float all = journey.Wounds.Sum(static w => w.Lost);
        foreach (var kind in journey.Wounds.GroupBy(static w => w.By).OrderByDescending(static g => g.Sum(static w => w.Lost)))
            Console.WriteLine($"{kind.Key,-12} {kind.Count(),5} {kind.Average(static w => w.Lost),5:0%} {kind.Max(static w => w.Lost),5:0%} {kind.Sum(static w => w.Lost) / all,4:0%}");
    }
}
