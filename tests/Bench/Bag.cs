using System.Diagnostics;
using System.Numerics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// The bag with 500 pieces. Opening it and a pack of 50 pieces may take 50 ms, a frame of scrolling 4 ms. Needs a screen, if only a virtual one.
/// </summary>
public sealed class Bag : IBench {
    private readonly Screen screen = new();

    public void Run() {
        Window.Open("Bench", 540, 960, hidden: true);
        TestGame.Start(Directory.CreateTempSubdirectory("lanternwood-bag-").FullName, 1);
        screen.Enter(Stage.Menu);
        Gear.GiveAssortment(500);
        screen.OpenHeroScreen();
        screen.Wait(1);
        Window.Show();
        LongestFrame("bag of 500, first opening", RoleDetail.instance!.ShowPackage);
        RoleDetail.instance.HidePackage();
        screen.Wait(1);
        LongestFrame("bag of 500, second opening", RoleDetail.instance.ShowPackage);
        Scroll(screen.Find("UserPackagePanel/gear/list").Get<ScrollView>()!);
        foreach (string which in (string[])["first", "second"])
            LongestFrame($"{which} pack of 50 pieces, bag open", static () => BoxGrant.Grant(EquipManager.instance.RandomEquipList(50, equipClass: 1)));
        Window.Close();
    }

    private void Scroll(ScrollView list) {
        var (logic, painting) = (new double[120], new double[120]);
        Input.Tell(new Vector2(360, 300), touching: false);
        for (int i = 0; i < logic.Length; i++) {
            long start = Stopwatch.GetTimestamp();
            list.VerticalPosition = 1 - (float)i / logic.Length;
            screen.Frames(1);
            logic[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Window.Show();
            painting[i] = Renderer.Painting;
        }
        Console.WriteLine($"{"a frame of scrolling",-50} {logic.Order().ElementAt(60),8:0.000} ms and {painting.Order().ElementAt(60):0.000} ms of painting");
    }

    /// <summary>The frame with the action, or one of the following half second if that takes longer.</summary>
    private void LongestFrame(string what, Action action) {
        var frames = new List<(double Clock, double Thread, double Painting)>();
        for (int i = 0; i < 25; i++) {
            double worked = IBench.ThreadMilliseconds();
            long start = Stopwatch.GetTimestamp();
            if (i == 0) action();
            screen.Frames(1);
            var (clock, thread) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, IBench.ThreadMilliseconds() - worked);
            Window.Show();
            frames.Add((clock, thread, Renderer.Painting));
        }
        var longest = frames.MaxBy(static frame => frame.Clock + frame.Painting);
        Console.WriteLine($"{what,-50} {longest.Clock,8:0.000} ms ({longest.Thread:0.000} ms of this thread) and {longest.Painting:0.000} ms of painting");
    }
}
