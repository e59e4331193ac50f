using System.Numerics;
using SkiaSharp;

namespace Lanternwood.Engine.Tests;

/// <summary>A test that needs a screen, if only a virtual one.</summary>
public sealed class ScreenFactAttribute : FactAttribute {
    public ScreenFactAttribute() {
        if (Environment.GetEnvironmentVariable("DISPLAY") is not { Length: > 0 }) Skip = "there is no screen";
    }
}

/// <summary>Where the processor draws, a room's scenery is drawn once into a picture that is kept.</summary>
public sealed class SceneryTests : World {
    private static readonly Quality kept = Quality.Levels[0], anew = kept with { KeepsScenery = false };

    private readonly string folder = Directory.CreateTempSubdirectory("lanternwood-scenery-").FullName;

    public override void Dispose() {
        Window.Close();
        Renderer.Quality = Quality.Levels[^1];
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [ScreenFact]
    public void The_kept_picture_follows_whatever_changes_in_a_room() {
        Directory.CreateDirectory(folder + "/Model");
        File.WriteAllText(folder + "/Model/Block.clay", "part body at 0 0 0\nbox 0 1 0 .9 .9 .9 .2 #E0B050");
        File.WriteAllText(folder + "/Model/Ball.clay", "part body at 0 0 0\nball 0 1 0 .9 #4060E0");
        Window.Open("Scenery", 270, 480, hidden: true);
        var pictures = Play(kept);
        foreach (var ((name, picture), (_, expected)) in pictures.Zip(Play(anew))) Assert.True(Difference(picture, expected) < 25, name + " leaves something old in the picture");
        foreach (var (before, after) in pictures.Zip(pictures.Skip(1))) Assert.True(Difference(before.Picture, after.Picture) > 25, after.Name + " is not seen");
    }

    /// <summary>A room in which one thing after the other changes, with a picture after each.</summary>
    private List<(string Name, SKBitmap Picture)> Play(Quality quality) {
        Loop.Init(folder);
        Renderer.Quality = quality;
        foreach (string model in (string[])["Model/Block", "Model/Ball"]) Models.Load(model).Prepare().Wait();
        var camera = new Node("camera") { LocalEuler = new(58.7f, 0, 0), Position = new(0, 45, -9) }.Add<Camera>();
        var ground = new Node("ground").Add<Ground>(static ground => ground.Shade = Color.Black);
        var scenery = new Node("scenery");
        scenery.Add<Scenery>();
        var things = new ModelView[6];
        for (int i = 0; i < things.Length; i++) {
            var node = new Node("thing", scenery) { Position = new(i % 2 * 10 - 5, 0, i / 2 * 9), LocalScale = new(2) };
            things[i] = node.Add<ModelView>(static view => view.Model = Models.Load("Model/Block"));
        }
        bool[,] standing = new bool[12, 11];
        standing[0, 3] = standing[1, 3] = standing[4, 8] = true;
        ground.Occlude(standing);
        ground.SetLanterns([new(-5, 0, 16), new(6, 0, 2)]);
        var lamp = new Node("lamp") { Position = new(0, 3, 12) };
        List<(string Name, SKBitmap Picture)> pictures = [("the start", Window.Take(270, 480))];
        Change("a barrier that breaks", () => things[0].Node.Destroy());
        standing[0, 3] = standing[4, 8] = false;
        Change("the shade of what has gone", () => ground.Occlude(standing));
        Change("the light of a lantern that has gone", () => ground.SetLanterns([new(6, 0, 2)]));
        // Another quality forgets what was painted.
        Renderer.Quality = Quality.Levels[1];
        Renderer.Quality = quality;
        Assert.Equal(0, Difference(pictures[^1].Picture, Window.Take(270, 480)));
        Change("a gate that sinks", () => things[1].Node.Position -= new Vector3(0, 3, 0));
        Change("a chest that opens", () => things[2].Model = Models.Load("Model/Ball"));
        Change("a stone that glows", () => things[3].Tint = Color.Parse("#40FF40C0"));
        Change("a hidden thing", () => things[4].Node.Active = false);
        Change("a thing that comes back", () => things[4].Node.Active = true);
        Change("what a clip begins to move", () => {
            things[5].Node.Add<Animator>();
            things[5].Node.Position += new Vector3(-5, 0, 0);
        });
        Change("what the clip moves on", () => things[5].Node.Position += new Vector3(0, 0, -5));
        Change("a lamp that is lit", () => lamp.Add<Lamp>(static lamp => lamp.Color = new(3, 2, 1)));
        Change("a lamp that goes out", () => lamp.Active = false);
        Change("another floor", () => ground.Material.SetColor("light", Color.Parse("#C04040")));
        Change("the evening", () => camera.Sun = Color.Parse("#604080"));
        return pictures;

        void Change(string name, Action change) {
            change();
            Loop.Run(0.1f);
            pictures.Add((name, Window.Take(270, 480)));
        }
    }

    /// <summary>Of the colours, 0 to 255, where two pictures differ most.</summary>
    private static double Difference(SKBitmap one, SKBitmap other) {
        const int Block = 10;
        double most = 0;
        for (int y = 0; y + Block <= one.Height; y += Block) {
            for (int x = 0; x + Block <= one.Width; x += Block) {
                double sum = 0;
                for (int i = 0; i < Block * Block; i++) {
                    var (a, b) = (one.GetPixel(x + i % Block, y + i / Block), other.GetPixel(x + i % Block, y + i / Block));
                    sum += Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
                }
                most = Math.Max(most, sum / (3 * Block * Block));
            }
        }
        return most;
    }
}
