using System.Diagnostics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// With an empty cache, in real time: how long after the start-up's bar the menu is whole, and the longest frame of each page change and
/// of some panels, the first and the second time, and of the ways back from a run. Needs a screen.
/// </summary>
public sealed class Menus : IBench {
    private readonly Stopwatch sinceFrame = Stopwatch.StartNew();
    private double longest;

    public void Run() {
        string data = Directory.CreateTempSubdirectory("lanternwood-menus-").FullName;
        TestGame.Start(data, seed: 1);
        GameManager.agreePrivacy.Value = true;
        SDKManager.DealUserAgreement();
        DataCoder.SaveValue("SelectPlayer", true);
        Window.Open("Menus", 480, 853);
        Window.SetFrameLimit(0);
        var screen = new Screen(Step);
        screen.Until(() => screen.IsShown("Canvas/start") && !screen.IsShown("veil"), frames: 5000);
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
        screen.Until(static () => LoadingScene.instance?.progressSlider.Value is null or 1, frames: 5000);
        long barEnd = Stopwatch.GetTimestamp();
        double worked = IBench.ThreadMilliseconds();
        screen.UntilScene("MainScene");
        screen.SkipPopUps();
        screen.Frames(1);
        screen.Until(static () => !Pictures.Busy && Node.AllInScene<Figure>().TrueForAll(static figure => figure.Model?.Prepare().IsCompleted != false));
        Console.WriteLine($"{"the menu is whole after the bar's end",-44} {Stopwatch.GetElapsedTime(barEnd).TotalMilliseconds,7:0} ms, {IBench.ThreadMilliseconds() - worked:0} ms of them work of the main thread");
        screen.Wait(0.5f);

        List<(string Name, Action Open)> changes = [
            .. Enum.GetValues<MenuPage>().Select(static page => ($"page {page}", (Action)(() => MainUI.instance!.SelectBottomBtn(page)))),
            ("agreement", static () => UserAgreement.Ask()),
            ("login", static () => GameLoginLogic.ShowLoginPanel(null)),
            ("account levels", static () => MainUI.instance!.ShowAdventurePanel()),
        ];
        var first = changes.ConvertAll(change => Measure(screen, change.Open));
        foreach (var (change, before) in changes.Zip(first)) Console.WriteLine($"{change.Name,-44} {before,7:0.0} ms, then {Measure(screen, change.Open):0.0} ms");
        for (int run = 1; run <= 4; run++) MeasureReturn(screen, run);
        Window.Close();
        Startup.Reset();
        Directory.Delete(data, recursive: true);
    }

    private void MeasureReturn(Screen screen, int run) {
        UserDataManager.instance.LastChapter.Value = run;
        screen.StartRun();
        screen.Frames(60);
        var collected = GC.GetTotalPauseDuration();
        longest = 0;
        ExTools.LoadScene("MainScene");
        screen.UntilScene("MainScene");
        screen.Wait(1);
        double pause = (GC.GetTotalPauseDuration() - collected).TotalMilliseconds;
        Console.WriteLine($"{$"back from a run in chapter {run}",-44} {longest,7:0.0} ms, {pause:0} ms in all of garbage collection");
    }

    private double Measure(Screen screen, Action open) {
        double start = IBench.ThreadMilliseconds();
        open();
        double opening = IBench.ThreadMilliseconds() - start;
        longest = 0;
        screen.Frames(1);
        longest += opening;
        screen.Wait(0.4f);
        double result = longest;
        UIManager.Instance.PopAllPanel();
        screen.Wait(0.2f);
        return result;
    }

    private void Step() {
        Thread.Sleep(Math.Max(16 - (int)sinceFrame.ElapsedMilliseconds, 0));
        float delta = (float)sinceFrame.Elapsed.TotalSeconds;
        sinceFrame.Restart();
        double start = IBench.ThreadMilliseconds();
        Loop.Draw = Window.Show;
        Loop.Frame(delta);
        longest = Math.Max(longest, IBench.ThreadMilliseconds() - start);
    }
}
