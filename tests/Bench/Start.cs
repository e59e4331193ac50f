using System.Diagnostics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// What a player feels of the real program on the way from its start into a run and back: how long until the first picture, what memory it takes,
/// the longest frames of each part of the way, and how smoothly a battle and the menu run on the quality it chooses itself. Needs a screen, if only
/// a virtual one.
/// "Start empty" or "Start cached" plays only without or only with a filled cache.
/// </summary>
public sealed class Start : IBench {
    private const float InTitle = 4, InMenu = 3, InBattle = 8, InRoom = 3;
    private const int Rooms = 3;

    private readonly record struct Frame(float Length, double Worked, int Number);

    private static readonly List<Frame> frames = [];
    private static readonly SemaphoreSlim game = new(0), player = new(0);
    private static double workedBefore;

    public void Run() {
        string[] args = Environment.GetCommandLineArgs();
        string data = Directory.CreateTempSubdirectory("lanternwood-start-").FullName;
        if (!args.Contains("cached")) Play("with an empty cache", data);
        if (!args.Contains("empty")) {
            if (args.Contains("cached")) Play("to fill the cache", data);
            Play("with a cache", data);
        }
        Directory.Delete(data, true);
    }

    private static void Play(string when, string data) {
        Console.WriteLine("the game starts " + when);
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Lanternwood.dll"), "--data", data, "--language", "English"]);
        start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(Start).Assembly.Location;
        using var running = Process.Start(start)!;
        // A game that cannot start or save says so in a box, and here nobody presses OK.
        if (!running.WaitForExit(TimeSpan.FromMinutes(10))) running.Kill(entireProcessTree: true);
    }

    /// <summary>Inside the game, from a thread of its own: the player's. The game's thread and this one take turns.</summary>
    internal static void Watch() {
        while (Time.Frame < 2) Thread.Sleep(1);
        TellTime("its first picture");
        Loop.Ending += static () => {
            double worked = IBench.ThreadMilliseconds();
            frames.Add(new(Time.RealDelta * 1000, worked - workedBefore, Time.Frame));
            workedBefore = worked;
            player.Release();
            game.Wait();
        };
        player.Wait();
        try { Play(new Screen(Step)); }
        catch (ScreenException error) { Console.WriteLine("  " + error.Message); }
        Loop.Quit();
        // From here on nobody waits for the player.
        game.Release(int.MaxValue);
    }

    private static void Step() {
        game.Release();
        player.Wait();
    }

    private static void Play(Screen screen) {
        // The player's hand takes the place of the mouse.
        Input.Source = static () => { };
        // Pictures are asked for when they are first drawn.
        screen.Until(static () => Renderer.Instances > 0 && !Pictures.Busy && Node.AllInScene<PartView>().TrueForAll(static p => p.Mesh is not null), frames: 5000);
        TellTime("all that is on it");
        Pass(screen, InTitle);
        TellMemory("title");
        TellLongest("title");

        if (Screen.Top is AlertPanel_Privacy) screen.Tap("AlertPanel_Privacy/agree");
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
        screen.Until(static () => Screen.Top is AlertPanel || LoadingScene.instance!.progressSlider.Value > 0);
        if (Screen.Top is AlertPanel agreement) screen.Tap(agreement.confirmButton);
        screen.UntilScene("MainScene");
        screen.Wait(0.1f);
        // A new player's first run begins by itself.
        if (Screen.Top is not InterludePanel) {
            Pass(screen, InMenu);
            TellLongest("way into the menu");
            UIManager.Instance.PopAllPanel();
            screen.SkipPopUps();
            screen.StartRun();
        }
        screen.UntilScene("SampleScene");
        Pass(screen, InRoom);
        TellLongest("way into the run");

        TellFrame(screen, "battle");
        TellMemory("battle");
        TellLongest("battle");

        var chooser = new Chooser();
        int last = LevelManager.instance.Level + Rooms;
        while (LevelManager.instance.Level < last) {
            int room = LevelManager.instance.Level;
            LevelManager.instance.TestNextLevel();
            screen.Until(() => {
                chooser.Answer(screen);
                return LevelManager.instance.Level != room;
            });
            Pass(screen, InRoom);
        }
        TellLongest($"next {Rooms} rooms");

        BattleDataManager.instance.SetGameStatus(false);
        ExTools.LoadScene("MainScene");
        screen.UntilScene("MainScene");
        Pass(screen, InMenu);
        TellLongest("way back into the menu");
        TellMemory("menu");
        UIManager.Instance.PopAllPanel();
        screen.SkipPopUps();
        // On the page of the chapters, the dearest one.
        TellFrame(screen, "menu");
    }

    private static void Pass(Screen screen, float seconds) {
        float end = Time.Real + seconds;
        while (Time.Real < end) screen.Frames(1);
    }

    private static void TellFrame(Screen screen, string where) {
        int first = frames.Count;
        double worked = Worked;
        // With the limit no frame would be shorter than 16.7 ms, however fast the machine.
        Window.SetFrameLimit(0);
        Pass(screen, InBattle);
        Window.SetFrameLimit(60);
        var lengths = frames.Skip(first).Select(static f => f.Length).Order().ToList();
        worked = (Worked - worked) / lengths.Count;
        Console.WriteLine($"  a frame of the {where}, quality {Renderer.Quality.Name,-9} {lengths[lengths.Count / 2],7:0.0} ms, nine of ten within {lengths[lengths.Count * 9 / 10]:0.0} ms; {worked:0.0} ms of all cores");
    }

    private static double Worked => Environment.CpuUsage.TotalTime.TotalMilliseconds;

    private static void TellTime(string what) {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine($"  {what,-40} {(DateTime.Now - self.StartTime).TotalSeconds,7:0.00} s");
    }

    /// <summary>With the work of the game's own thread: on a busy machine the clock says little.</summary>
    private static void TellLongest(string where) {
        var worst = frames.OrderByDescending(static f => f.Length).Take(8).OrderBy(static f => f.Number);
        Console.WriteLine($"  longest frames of the {where}, and their work: {string.Join(", ", worst.Select(static f => $"{f.Length:0} ({f.Worked:0}) ms"))}");
        frames.Clear();
    }

    private static void TellMemory(string where) {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine($"  {"memory in the " + where,-40} {self.WorkingSet64 / 1e6,7:0} MB, of this our own objects {GC.GetTotalMemory(false) / 1e6:0} MB; {self.PeakWorkingSet64 / 1e6:0} MB at most");
    }
}
