using System.Diagnostics;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// What a player feels of the real program: how long until the first picture, what memory it takes, and how smoothly a battle runs on the
/// quality it chooses itself. Needs a screen, if only a virtual one.
/// </summary>
public sealed class Start : IBench {
    private const float InTitle = 6, InBattle = 22;

    private static readonly List<float> lengths = [];
    private static double worked;
    private static int stage;

    public void Run() {
        string data = Directory.CreateTempSubdirectory("lanternwood-start-").FullName;
        foreach (string when in (string[])["with an empty cache", "with a cache"]) {
            Console.WriteLine("the game starts " + when);
            var game = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Lanternwood.dll"), "--data", data, "--language", "English"]);
            game.Environment["DOTNET_STARTUP_HOOKS"] = typeof(Start).Assembly.Location;
            using var running = Process.Start(game)!;
            running.WaitForExit();
        }
        Directory.Delete(data, true);
    }

    /// <summary>Inside the game, from a thread of its own.</summary>
    internal static void Watch() {
        while (Time.Frame < 2) Thread.Sleep(1);
        TellTime("its first picture");
        Loop.Ending += Look;
    }

    private static void Look() {
        switch (stage) {
            // Pictures are asked for when they are first drawn.
            case 0 when Renderer.Instances > 0 && !Pictures.Busy && Node.AllInScene<PartView>().TrueForAll(static p => p.Mesh is not null):
                TellTime("all that is on it");
                stage++;
                break;
            case 1 when Time.Real > InTitle:
                TellMemory("title");
                LoadingScene.instance!.WakeManagers();
                Bot.Players.ChooseFirstHero();
                GameManager.instance.StartGame(1);
                stage++;
                break;
            case 2 when Time.Real > InBattle:
                lengths.Sort();
                worked = (Worked - worked) / lengths.Count;
                Console.WriteLine($"  a frame of the battle, quality {Renderer.Quality.Name,-9} {lengths[lengths.Count / 2] * 1000,7:0.0} ms, nine of ten within {lengths[lengths.Count * 9 / 10] * 1000:0.0} ms; {worked:0.0} ms of all cores");
                TellMemory("battle");
                Loop.Quit();
                stage++;
                break;
            case 2 when Time.Real > (InTitle + InBattle) / 2:
                if (lengths.Count == 0) worked = Worked;
                lengths.Add(Time.RealDelta);
                break;
        }
    }

    private static double Worked => Environment.CpuUsage.TotalTime.TotalMilliseconds;

    private static void TellTime(string what) {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine($"  {what,-40} {(DateTime.Now - self.StartTime).TotalSeconds,7:0.00} s");
    }

    private static void TellMemory(string where) {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine($"  {"memory in the " + where,-40} {self.WorkingSet64 / 1e6,7:0} MB, of this our own objects {GC.GetTotalMemory(false) / 1e6:0} MB; {self.PeakWorkingSet64 / 1e6:0} MB at most");
    }
}
