using System.Diagnostics;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// What a player feels of the real program: how long until the first picture, what memory it takes, and how smoothly a battle runs on the
/// quality it chooses itself. Needs a screen, if only a virtual one.
/// </summary>
public sealed class Start : IBench {
    /// <summary>Seconds in each; the second half of the battle is measured.</summary>
    private const float InTitle = 6, InBattle = 16;

    private static readonly List<float> lengths = [];
    private static double worked;
    private static int stage;
    private static float begun;
    private static readonly List<(float Length, double Worked, float Time, int Frame)> longest = [];
    private static double workedBefore;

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
        double own = IBench.ThreadMilliseconds();
        longest.Add((Time.RealDelta * 1000, own - workedBefore, Time.Real, Time.Frame));
        workedBefore = own;
        switch (stage) {
            // Pictures are asked for when they are first drawn.
            case 0 when Renderer.Instances > 0 && !Pictures.Busy && Node.AllInScene<PartView>().TrueForAll(static p => p.Mesh is not null):
                TellTime("all that is on it");
                Begin(1);
                break;
            case 1 when Time.Real - begun > InTitle:
                TellMemory("title");
                TellLongest("title");
                LoadingScene.instance!.WakeManagers();
                Bot.Players.ChooseFirstHero();
                GameManager.instance.StartGame(1);
                Begin(2);
                break;
            case 2 when Time.Real - begun > InBattle && lengths.Count > 0:
                lengths.Sort();
                worked = (Worked - worked) / lengths.Count;
                Console.WriteLine($"  a frame of the battle, quality {Renderer.Quality.Name,-9} {lengths[lengths.Count / 2] * 1000,7:0.0} ms, nine of ten within {lengths[lengths.Count * 9 / 10] * 1000:0.0} ms; {worked:0.0} ms of all cores");
                TellMemory("battle");
                TellLongest("battle and the way there");
                Loop.Quit();
                Begin(3);
                break;
            case 2 when Time.Real - begun > InBattle / 2:
                if (lengths.Count == 0) {
                    worked = Worked;
                    // Or a fast machine would show the frame limit's 16.7 ms.
                    Window.SetFrameLimit(0);
                }
                lengths.Add(Time.RealDelta);
                break;
        }
    }

    private static void Begin(int next) {
        stage = next;
        begun = Time.Real;
    }

    private static double Worked => Environment.CpuUsage.TotalTime.TotalMilliseconds;

    private static void TellTime(string what) {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine($"  {what,-40} {(DateTime.Now - self.StartTime).TotalSeconds,7:0.00} s");
    }

    /// <summary>By what this thread worked, since on a busy machine the clock says little.</summary>
    private static void TellLongest(string where) {
        var worst = longest.OrderByDescending(static f => f.Worked).Take(8).OrderBy(static f => f.Time);
        Console.WriteLine($"  longest frames of the {where}: {string.Join(", ", worst.Select(static f => $"{f.Worked:0} ms at {f.Time:0.0} s ({f.Frame})"))}");
        longest.Clear();
    }

    private static void TellMemory(string where) {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine($"  {"memory in the " + where,-40} {self.WorkingSet64 / 1e6,7:0} MB, of this our own objects {GC.GetTotalMemory(false) / 1e6:0} MB; {self.PeakWorkingSet64 / 1e6:0} MB at most");
    }
}
