using System.Numerics;
using SkiaSharp;

namespace Lanternwood.Engine.Tests;

public sealed class ClayTests : World {
    private readonly string folder = Directory.CreateTempSubdirectory("lanternwood").FullName;

    public override void Dispose() {
        Directory.Delete(folder, true);
        base.Dispose();
    }

    private Model Load(string text, string name = "thing") {
        Directory.CreateDirectory(folder + "/Model");
        File.WriteAllText($"{folder}/Model/{name}.clay", text);
        Loop.Init(folder);
        return Models.Load("Model/" + name);
    }

    private static Mesh MeshOf(Model model, int part = 0) {
        Assert.True(model.Prepare().Wait(TimeSpan.FromSeconds(20)));
        return model.Parts[part].Mesh!;
    }

    [Theory]
    [InlineData("ball 0 0 0 .5 .3 .4 #F00")]
    [InlineData("rod -.4 0 0 .4 .2 0 .2 .1 #F00")]
    [InlineData("bow -.4 0 0 0 .3 0 .4 0 .1 .12 #F00")]
    [InlineData("box 0 0 0 .5 .1 .3 .05 #F00 turn 20 30 40")]
    [InlineData("disc 0 0 0 .4 .1 #F00")]
    [InlineData("ring 0 0 0 .4 .1 #F00")]
    [InlineData("gem 0 0 0 .3 #F00 turn 0 20 0")]
    [InlineData("ball 0 0 0 .4 #F00\nball .4 0 0 .3 #F00 melt .1\ncut ball 0 .4 0 .3 melt .05")]
    public void Surfaces_are_closed_and_face_outwards(string shapes) {
        var mesh = MeshOf(Load("part body at 0 3 0\n" + shapes));
        // Corners may be doubled where faces are flat, so places count, not numbers.
        float area = 0, wrong = 0;
        var edges = new Dictionary<(Vector3, Vector3), int>();
        for (int i = 0; i < mesh.Indices.Length; i += 3) {
            Vector3 a = mesh.Positions[mesh.Indices[i]], b = mesh.Positions[mesh.Indices[i + 1]], c = mesh.Positions[mesh.Indices[i + 2]];
            var face = Vector3.Cross(b - a, c - a);
            area += face.Length();
            if (Vector3.Dot(face, mesh.Normals[mesh.Indices[i]] + mesh.Normals[mesh.Indices[i + 1]] + mesh.Normals[mesh.Indices[i + 2]]) <= 0) wrong += face.Length();
            foreach (var (from, to) in new[] { (a, b), (b, c), (c, a) }) {
                edges[(from, to)] = edges.GetValueOrDefault((from, to)) + 1;
                edges[(to, from)] = edges.GetValueOrDefault((to, from)) - 1;
            }
        }
        Assert.InRange(wrong / area, 0, 0.002f);
        Assert.All(edges.Values, count => Assert.Equal(0, count));
        Assert.All(mesh.Positions, p => Assert.True(p.Length() < 1));
    }

    [Fact]
    public void Wrong_lines_are_named_and_left_out() {
        ExpectErrors("Model/thing.clay:", "Model/none");
        var model = Load("part body\nball 0 0 0 .5 mauve\nball 0 0 #FFF\nblob 1\nball 0 0 0 0 #FFF\nrod 0 0 0 1e9 0 0 .1 #FFF\npart head on neck\nball 0 0 0 .2 #FFF melt\n\nball 0 1 0 .2 #FFF # fine\ntake Model/none head");
        Assert.Equal(["body", "head"], model.Parts.Select(p => p.Name));
        Assert.Equal([3, 4, 5, 6, 7, 8, 11, 2], Lines.Select(l => int.Parse(l.Split(':')[1])));
        Assert.All(Lines, l => Assert.StartsWith("Model/thing.clay:", l));
        Assert.Equal(1, MeshOf(model, 1).Positions.Max(p => p.Y), 0.25f);
        Assert.NotEmpty(MeshOf(Models.Load("Model/none")).Positions);
        Assert.Contains("Model/none", Lines[^1]);
    }

    [Fact]
    public void A_figure_can_begin_as_another_one_in_other_colours() {
        File.WriteAllText(Directory.CreateDirectory(folder + "/Model").FullName + "/Palette.clay", "colour grass #00FF00");
        Load("colour skin grass\npart body\nball 0 0 0 .3 skin\npair arm on body at 1 0 0\nball 0 0 0 .1 skin", "green");
        var red = Load("like Model/green\ncolour skin #FF0000\ndrop armL");
        Assert.Empty(Lines);
        Assert.Equal(["body", "armR"], red.Parts.Select(p => p.Name));
        Assert.Equal(0x0000FFu, MeshOf(red).Colors[0] & 0xFFFFFF);
        Assert.Equal(0x00FF00u, MeshOf(Models.Load("Model/green")).Colors[0] & 0xFFFFFF);
        Assert.Equal(-1, Models.Load("Model/green").Parts[2].Joint.X);
    }

    [Fact]
    public void Its_nodes_stand_at_once_and_copies_have_them_once() {
        var other = Load("part tail\nball 0 0 0 .1 #FFF", "other");
        var model = Load("scale 2\nlean 30\npart body at 0 1 0\nball 0 0 0 .5 #FFF\npart head on body at 0 1 0\nball 0 0 0 .5 #FFF");
        var node = new Node("figure") { LocalEuler = new(0, 90, 0) };
        node.Add<ModelView>(v => v.Model = model);
        Assert.Equal((4, 5), ((int)node.Find("model/body/head")!.Position.Y + 1, (int)node.Get<ModelView>()!.Bounds.Max.Y));
        var copy = node.Copy();
        Assert.Equal(1, copy.Children.Count);
        Assert.Same(model.Parts[1], copy.Find("model/body/head")!.Get<PartView>()!.Part);
        // It leans away from the camera whichever way it faces.
        for (int yaw = 0; yaw < 360; yaw += 90) {
            node.LocalEuler = new(0, yaw, 0);
            Loop.Frame(0.01f);
            var up = node.Find("model/body")!.Up;
            Assert.Equal((0, 0.87, 0.5), (Math.Round(Math.Abs(up.X), 2), Math.Round(up.Y, 2), Math.Round(up.Z, 2)));
        }
        node.Get<ModelView>()!.Model = null;
        Loop.Frame(0.01f);
        node.Get<ModelView>()!.Model = other;
        Assert.Equal("tail", node.Find("model")!.Child(0)!.Name);
    }

    [ScreenFact]
    public void A_figure_on_a_panel_has_one_size_whatever_moves_when_it_is_first_drawn() {
        MeshOf(Load("part body\nbox 0 1 0 .5 1 .3 .1 #FFF\npart hat on body at 0 2 0\nball 0 .3 0 .4 #F00"));
        Window.Open("Figure", 270, 480, hidden: true);
        try {
            var (still, moved) = (Draw(height: 1, hasHat: true), Draw(height: 3, hasHat: false));
            Assert.NotEqual(still.GetPixel(0, 0), still.GetPixel(135, 240));
            Assert.Equal(still.Bytes, moved.Bytes);
        }
        finally {
            Window.Close();
        }

        // The picture at rest, after a first one in another pose.
        static SKBitmap Draw(float height, bool hasHat) {
            var canvas = Template.FromText("<Canvas name='Canvas'><Figure w='600' h='600' model='Model/thing'/></Canvas>").Make();
            Loop.Frame(0.01f);
            var body = canvas.Find("Figure/figure/model/body")!;
            (body.LocalScale, body.Find("hat")!.Active) = (new(1, height, 1), hasHat);
            Window.Take(270, 480).Dispose();
            (body.LocalScale, body.Find("hat")!.Active) = (Vector3.One, true);
            var picture = Window.Take(270, 480);
            canvas.DestroyNow();
            return picture;
        }
    }

    [ScreenFact]
    public void A_portrait_is_drawn_though_its_model_was_released_meanwhile() {
        var model = Load("part body\nbox 0 1 0 .5 1 .3 .1 #FFF");
        Window.Open("Portrait", 270, 480, hidden: true);
        try {
            Template.FromText("<Canvas><Image w='600' h='600' picture='Model/thing'/></Canvas>").Make();
            Loop.Frame(0.01f);
            Window.Show();
            // Its meshes are made, and the next frame would draw it.
            Pictures.Finish();
            Assert.True(Pictures.Busy);
            model.Release();
            using var shown = Window.Take(270, 480);
            Assert.NotEqual(shown.GetPixel(0, 0), shown.GetPixel(135, 240));
        }
        finally {
            Window.Close();
        }
    }

    [Fact]
    public void What_was_made_is_kept_until_its_source_changes_or_its_file_is_damaged() {
        int made = 0;
        byte[] Get(string source) => Cache.Get("Sound/a b", source, () => [1, 2, (byte)++made]);
        try {
            Cache.Folder = folder + "/cache";
            Assert.Equal([1, 2, 1], Get("x"));
            Assert.Equal([1, 2, 1], Get("x"));
            string file = Directory.GetFiles(Cache.Folder).Single();
            File.WriteAllBytes(file, [.. File.ReadAllBytes(file)[..^1], 9]);
            Assert.Equal([1, 2, 2], Get("x"));
            Assert.Equal([1, 2, 3], Get("y"));
            Assert.Single(Directory.GetFiles(Cache.Folder));
            Directory.Delete(Cache.Folder, true);
            Assert.Equal([1, 2, 4], Get("y"));

            // What cannot be kept leaves no half file behind.
            file = Directory.GetFiles(Cache.Folder).Single();
            File.Delete(file);
            Directory.CreateDirectory(file);
            Assert.Equal([1, 2, 5], Get("y"));
            Assert.Empty(Directory.GetFiles(Cache.Folder));
        }
        finally { Cache.Folder = null; }
    }

    [Fact]
    public void A_drawing_comes_back_from_the_cache_as_it_was_drawn() {
        File.WriteAllText(folder + "/Card.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='6' height='4'><rect width='3' height='4' fill='#E02040'/></svg>");
        Loop.Init(folder);
        var card = Pictures.Load("Card")!;
        try {
            Cache.Folder = folder + "/cache";
            using var drawn = Pictures.DrawCached(card, 2);
            using var kept = Pictures.DrawCached(card, 2);
            Assert.Equal(drawn.Bytes, kept.Bytes);
        }
        finally { Cache.Folder = null; }
    }

    [Fact]
    public void While_another_program_holds_a_drawing_nothing_else_is_kept_in_its_place() {
        ExpectErrors("Card.svg");
        string file = folder + "/Card.svg";
        File.WriteAllText(file, "<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'><rect width='50' height='100' fill='#E02040'/></svg>");
        Loop.Init(folder);
        try {
            Cache.Folder = folder + "/cache";
            var card = Pictures.Load("Card")!;
            using var drawn = Pictures.DrawCached(card, 1);
            Directory.Delete(Cache.Folder, true);
            using (Hold()) Pictures.DrawCached(card, 1).Dispose();
            Assert.Equal(drawn.Bytes, DrawAfterRestart());

            Directory.Delete(Cache.Folder, true);
            Loop.Init(folder);
            using (Hold()) card = Pictures.Load("Card")!;
            Pictures.DrawCached(card, 1).Dispose();
            Assert.Equal(drawn.Bytes, DrawAfterRestart());
        }
        finally { Cache.Folder = null; }

        FileStream Hold() => new(file, FileMode.Open, FileAccess.Read, FileShare.None);

        byte[] DrawAfterRestart() {
            Loop.Init(folder);
            using var pixels = Pictures.DrawCached(Pictures.Load("Card")!, 1);
            return pixels.Bytes;
        }
    }

    [Fact]
    public void Every_figure_of_the_game_is_sound_and_its_clips_fit() {
        Loop.Init(Resources.Locate());
        var clips = Resources.In("Anim", ".anim").ToLookup(Path.GetFileName);
        foreach (string path in Resources.In("Model", ".clay").Where(p => p != "Model/Palette")) {
            var model = Models.Load(path);
            Assert.NotEmpty(model.Parts);
            // Two chapters may each have a creature of one name; bullets and props that share one have no clips.
            string? controller = clips[Path.GetFileName(path)].MaxBy(clip => path.EndsWith(clip["Anim".Length..], StringComparison.Ordinal));
            if (controller is null || path.Split('/')[1] is "Bullet" or "Room") continue;
            var node = new Node(path);
            node.Add<ModelView>(v => v.Model = model);
            node.Add<Animator>(a => a.Controller = Animators.Load(controller));
        }
        Loop.Frame(0.01f);
        Assert.True(Lines.Count == 0, string.Join('\n', Lines));
    }
}
