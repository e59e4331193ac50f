using System.Diagnostics;
using System.Numerics;
using Lanternwood.Engine;

namespace Lanternwood.Bench;

/// <summary>
/// What a picture of a battle costs. Needs a screen, if only a virtual one. Where software
/// does the graphics card's work, most of the time is its.
/// </summary>
public sealed class Drawing : IBench {
    public void Run() {
        Window.Open("Bench", 540, 960, hidden: true);
        Console.WriteLine("A usual room: 11 fighters, 40 bullets, 30 things, 4 effects");
        Loop.Init(Resources.Locate());
        Build(11, 40, 30, 4);
        Measure();
        Window.Close();
    }

    /// <summary>Draws the scene that stands, on all levels of quality.</summary>
    internal static void Measure() {
        foreach (var model in Node.AllInScene<ModelView>().Select(v => v.Model).Distinct()) model?.Prepare().Wait();
        Loop.Run(0.2f);
        Window.Show();
        Pictures.Finish();
        foreach (var quality in Quality.Levels) {
            Renderer.Quality = quality;
            // Code is compiled anew, faster, after some dozens of calls.
            for (int i = 0; i < (quality == Quality.Levels[0] ? 70 : 5); i++) Window.Show();
            var whole = new double[15];
            var own = new double[15];
            double worked = IBench.ThreadMilliseconds(), all = Environment.CpuUsage.TotalTime.TotalMilliseconds;
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < whole.Length; i++) {
                long start = Stopwatch.GetTimestamp();
                Window.Show();
                whole[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                own[i] = Renderer.Gathering;
            }
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            worked = (IBench.ThreadMilliseconds() - worked) / whole.Length;
            all = (Environment.CpuUsage.TotalTime.TotalMilliseconds - all) / whole.Length;
            Array.Sort(whole);
            Array.Sort(own);
            Console.WriteLine($"a picture, quality {quality.Name,-8} {whole[7],8:0.000} ms ({worked:0.000} ms of this thread, {all:0} ms of all cores), of this our own work {own[7]:0.000} ms, {bytes / whole.Length} bytes; {Renderer.Calls} calls, {Renderer.Instances} meshes, {Renderer.Triangles / 1000} thousand triangles");
        }
    }

    private static void Build(int manyFighters, int manyBullets, int manyThings, int manyEffects) {
        new Node("Camera") { LocalEuler = new(58.7f, 0, 0), Position = new(0, 51.3f, -16.2f) }.Add<Camera>();
        new Node("Ground").Add<Ground>();
        var fighters = Resources.In("Model/Enemy", ".clay").Concat(Resources.In("Model/Hero", ".clay")).ToList();
        var bullets = Resources.In("Model/Bullet", ".clay");
        var things = Resources.In("Model/Room", ".clay");
        for (int i = 0; i < manyFighters; i++) Figure(fighters[i % fighters.Count], i, manyFighters);
        for (int i = 0; i < manyBullets; i++) Figure(bullets[i % bullets.Count], i, manyBullets);
        for (int i = 0; i < manyThings; i++) Figure(things[i % things.Count], i, manyThings);
        string[] effects = ["Fire", "Poison"];
        for (int i = 0; i < manyEffects; i++) Templates.Load("Effect/" + effects[i % 2])!.Make().Position = Place(i, manyEffects);
    }

    private static void Figure(string model, int i, int of) =>
        new Node(model) { Position = Place(i, of), LocalEuler = new(0, i * 70, 0) }.Add<ModelView>(v => v.Model = Models.Load(model));

    /// <summary>Spread evenly over what the camera sees.</summary>
    private static Vector3 Place(int i, int of) => new(-11 + 22 * (i * 0.618034f % 1), 0, -8 + 46f * i / of);
}
