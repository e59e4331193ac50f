using System.Diagnostics;
using Lanternwood.Bot;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// A bot plays whole runs: how far it comes, what fells it, what goes wrong. "dotnet run -c Release --project tests/Bench -- Runs 200"
/// plays so many; with "immortal" behind it walks every run to its end, with "slow" it thinks like somebody new.
/// </summary>
public sealed class Runs : IBench {
    public void Run() {
        string[] args = Environment.GetCommandLineArgs();
        int count = args.Select(static a => int.TryParse(a, out int n) ? n : 0).Max();
        if (count == 0) count = 5;
        string folder = Directory.CreateTempSubdirectory("lanternwood-runs-").FullName;
        Startup.Init(folder, 1);
        using var journey = new Journey { IsImmortal = args.Contains("immortal"), Player = new() { Reaction = args.Contains("slow") ? 0.45f : 0.16f } };
        var runs = new List<Journey.Run>();
        for (int i = 0; i < count; i++) {
            long start = Stopwatch.GetTimestamp();
            var run = journey.Play();
            runs.Add(run);
            GC.Collect();
            Console.WriteLine($"run {i + 1,3}: room {run.Rooms,2}, {run.Seconds,5:0} s of play in {Stopwatch.GetElapsedTime(start).TotalSeconds,4:0.0} s, " +
                $"{(run.IsStuck ? "STUCK in " + run.Room : run.Killer.Length > 0 ? "felled by " + run.Killer : "to the end")}, {GC.GetTotalMemory(false) / 1e6,5:0} MB");
            if (run.IsStuck) break;
            journey.Again();
        }
        Console.WriteLine("rooms reached: " + string.Join("  ", runs.GroupBy(static r => r.Rooms / 5 * 5).OrderBy(static g => g.Key).Select(static g => $"{g.Key}-{g.Key + 4}: {g.Count()}")));
        Console.WriteLine("felled by: " + string.Join("  ", runs.Where(static r => r.Killer.Length > 0).GroupBy(static r => r.Killer).OrderByDescending(static g => g.Count()).Select(static g => $"{g.Key}: {g.Count()}")));
        Console.WriteLine($"errors: {journey.Errors.Count}");
        foreach (var group in journey.Errors.GroupBy(static e => e).OrderByDescending(static g => g.Count()).Take(12)) Console.WriteLine($"  {group.Count()} x {group.Key.Split('\n')[0]}");
    }
}
