using System.Collections;
using System.Numerics;

namespace Lanternwood.Engine.Tests;

public class Probe : Component {
    public static readonly List<string> Seen = [];
    [Authored] public string Label = "";
    [Authored] public int Value;

    protected override void OnCreated() => Seen.Add($"{Label}created {Value}");
    protected override void OnStart() => Seen.Add($"{Label}start {Value}");
    protected override void OnDestroyed() => Seen.Add(Label + "destroyed");
    [Operation] public void Take(int value) => Value = value;
}

[Order(-10)] public sealed class EarlyProbe : Probe;

public sealed class Twin : Component;

public sealed class Mover : Component {
    public int Steps;
    public Action? Each;
    protected override void OnStep() {
        Steps++;
        Node.Position += new Vector3(0, 0, 5 * Time.Delta);
        Each?.Invoke();
    }
}

public sealed class Counter : Component {
    public int Frames;
    protected override void OnFrame() => Frames++;
    public IEnumerator Count(int most) { for (int i = 0; i < most; i++) { Frames++; yield return null; } }
}

public sealed class SceneTests : World {
    public SceneTests() => Probe.Seen.Clear();

    [Fact]
    public void Angles_follow_the_hand_of_the_room() {
        var node = new Node { Euler = new(0, 90, 0) };
        Near(new(1, 0, 0), node.Forward);
        node.Euler = new(0, 0, 75);
        Near(new(0.2588f, 0.9659f, 0), node.Right);
        node.Euler = new(30, 200, 310);
        Near(new(30, 200, 310), node.Euler, 0.01f);
    }

    [Theory]
    [InlineData(1f, 500)]
    [InlineData(0.3f, 150)]
    [InlineData(0f, 0)]
    public void Steps_keep_game_time(float scale, int steps) {
        var mover = new Node().Add<Mover>();
        Time.Scale = scale;
        Loop.Run(10);
        Assert.InRange(mover.Steps, steps - 1, steps + 1);
        Assert.InRange(mover.Node.Position.Z, steps * 0.1f - 0.11f, steps * 0.1f + 0.11f);
    }

    [Fact]
    public void A_pause_inside_a_step_drops_the_steps_still_owed() {
        var mover = new Node().Add<Mover>();
        mover.Each = () => Time.Scale = 0;
        Loop.Frame(0.061f);
        Assert.Equal(1, mover.Steps);
    }

    [Fact]
    public void Fields_set_after_making_are_seen_by_the_start_hook_only() {
        var template = Template.FromText("<Probe Value='1'/>");
        template.Make().Get<Probe>()!.Value = 2;
        Assert.Equal(["created 1"], Probe.Seen);
        Loop.Frame(0.02f);
        Assert.Equal(["created 1", "start 2"], Probe.Seen);
    }

    [Fact]
    public void What_is_destroyed_is_gone_at_once_and_its_hook_runs_at_the_frame_end() {
        var parent = new Node();
        var old = new Node("old", parent).Add<Probe>();
        Loop.Frame(0.02f);
        old.Node.Destroy();
        _ = new Node("new", parent);
        Assert.Equal(1, parent.Children.Count);
        Assert.False(old.Alive());
        Assert.DoesNotContain("destroyed", Probe.Seen);
        Loop.Frame(0.02f);
        Assert.Contains("destroyed", Probe.Seen);
    }

    [Fact]
    public void A_scene_stands_whole_before_its_hooks_which_follow_order_numbers() {
        Scenes.Define("A", Template.FromText("<Scene><Probe label='a '/><Node><EarlyProbe label='b '/></Node></Scene>"));
        int chapter = 0;
        Scenes.Loaded += name => Probe.Seen.Add($"loaded {name} {chapter}");
        Scenes.Load("A");
        chapter = 3;
        Assert.Empty(Probe.Seen);
        Loop.Frame(0.02f);
        Loop.Frame(0.02f);
        Assert.Equal(["b created 0", "a created 0", "loaded A 3", "b start 0", "a start 0"], Probe.Seen);
    }

    [Fact]
    public void A_held_scene_waits_and_survivors_stay() {
        Scene("A", "<Scene><Probe name='stays' survives='true'/><Node name='goes'/></Scene>");
        Scenes.Define("B", Template.FromText("<Scene><Node name='b'/></Scene>"));
        var load = Scenes.LoadHeld("B");
        for (int i = 0; i < 100; i++) { Loop.Frame(0.01f); Thread.Sleep(i == 0 ? 50 : 0); }
        Assert.Null(Node.Named("b"));
        load.Allowed = true;
        Loop.Frame(0.01f);
        Assert.NotNull(Node.Named("b"));
        Assert.NotNull(Node.Named("stays"));
        Assert.Null(Node.Named("goes"));
        Scenes.Load("A", adds: true);
        Loop.Frame(0.01f);
        Assert.True(Node.Named("goes").Alive() && Node.Named("b").Alive());
    }

    [Fact]
    public async Task A_scene_can_change_while_a_worker_builds_a_template_that_needs_another() {
        Scenes.Define("next", Template.FromText("<Scene/>"));
        Templates.Define("outer", Template.FromText("<Scene><NeedsAnother/></Scene>"));
        var building = Task.Run(static () => Templates.Load("outer")!.Tree);
        Assert.True(NeedsAnother.Begun.Wait(TimeSpan.FromSeconds(20)));
        Scenes.Load("next");
        var changing = Task.Run(static () => Loop.Frame(0));
        await Task.WhenAll(building, changing).WaitAsync(TimeSpan.FromSeconds(20));
    }

    private sealed class NeedsAnother : Component {
        public static readonly ManualResetEventSlim Begun = new();

        public NeedsAnother() {
            Begun.Set();
            // The scene changes meanwhile.
            Thread.Sleep(100);
            Templates.Load("another");
        }
    }

    [Fact]
    public void Parents_change_keeping_the_world_or_the_local_pose() {
        var parent = new Node { LocalScale = new(0.75f) };
        Node world = new(), local = new();
        world.SetParent(parent);
        local.SetParent(parent, keepWorld: false);
        Near(new(1.3333f), world.LocalScale);
        Near(Vector3.One, local.LocalScale);
    }

    [Fact]
    public void Routines_take_one_step_a_frame_and_end_with_their_node() {
        var counter = new Node().Add<Counter>();
        counter.Enabled = false;
        counter.Run(counter.Count(10));
        Assert.Equal(1, counter.Frames);
        Loop.Frame(0.01f);
        Loop.Frame(0.01f);
        Assert.Equal(3, counter.Frames);
        counter.Node.Active = false;
        Loop.Frame(0.01f);
        Assert.Equal(3, counter.Frames);
    }

    [Fact]
    public void Copies_point_into_their_own_tree_and_own_their_lists() {
        var template = Template.FromText("""
            <Links friend='b' numbers='1|2'><Probe name='b'/><has><Probe/></has><hit>b:Take(7); Take(3)</hit></Links>
            """);
        Node one = template.Make(), two = template.Make();
        var links = one.Get<Links>()!;
        links.Numbers.Add(3);
        links.Hit.Invoke();
        Assert.Equal(7, one.Find("b")!.Get<Probe>()!.Value);
        Assert.Equal(3, one.Get<Probe>()!.Value);
        Assert.Equal(0, two.Find("b")!.Get<Probe>()!.Value);
        Assert.Same(two.Find("b")!.Get<Probe>(), two.Get<Links>()!.Friend);
        Assert.Equal([1, 2], two.Get<Links>()!.Numbers);
        Assert.Empty(Lines);
    }

    [Fact]
    public void Wrong_content_is_named_with_its_line_and_the_rest_stands() {
        ExpectErrors("Thing/a.xml:", "Thing/b.xml:");
        var node = Template.FromText("<Node>\n<Prob/>\n<Probe value='x'/>\n<Probe nothing='1' value='4'/>\n</Node>", "Thing/a").Make();
        Assert.Equal(4, node.Child(2)!.Get<Probe>()!.Value);
        Assert.Collection(Lines, l => Assert.StartsWith("Thing/a.xml:2: ", l), l => Assert.StartsWith("Thing/a.xml:3: ", l), l => Assert.StartsWith("Thing/a.xml:4: ", l));
        Template.FromText("<Node><Probe", "Thing/b").Make();
        Assert.StartsWith("Thing/b.xml:1: ", Lines[^1]);
    }

    [Fact]
    public void A_name_that_two_components_share_is_an_error() {
        ExpectErrors("'Twin' is ambiguous");
        Template.FromText("<Twin/>").Make();
        Assert.Contains("'Twin' is ambiguous", Assert.Single(Lines));
    }

    public sealed class Twin : Component;

    [Fact]
    public void Paths_ignore_case_so_files_must_differ_by_more() {
        ExpectErrors("tem_5");
        string folder = Directory.CreateTempSubdirectory("lanternwood").FullName;
        File.WriteAllText(folder + "/Item_5.xml", "<Probe value='5'/>");
        Loop.Init(folder);
        Assert.Same(Templates.Load("item_5"), Templates.Load("ITEM_5"));
        Assert.Equal(5, Templates.Load("item_5")!.Tree.Get<Probe>()!.Value);
        Assert.Null(Templates.Load("Item_6"));
        Assert.Empty(Lines);
        File.WriteAllText(folder + "/item_5.xml", "<Probe/>");
        bool isOneFile = Directory.GetFiles(folder).Length == 1;
        Loop.Init(folder);
        Assert.Equal(isOneFile ? 0 : 1, Lines.Count);
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Random_numbers_repeat_by_seed_and_never_reach_the_top() {
        Rng.Seed(5);
        float most = 0;
        for (int i = 0; i < 1_000_000; i++) most = MathF.Max(most, Rng.Game.Value());
        Assert.True(most < 1);
        Assert.Equal(2, Space.Round(2.5f));
        Assert.Equal(4, Space.Round(3.5f));
        Assert.Equal(9, (int)(10f * (1f - 0.1f)));
        Assert.Equal("399.6", (333 * 1.2).ToPlain());
        Assert.Equal("0.3", (0.1f + 0.2f).ToPlain());
    }

    [Fact]
    public void Whoever_holds_a_gone_node_does_not_hold_its_scene() {
        var (kept, room) = Leave();
        GC.Collect();
        Assert.False(room.IsAlive);
        Assert.Equal(new(1, 0, 2), kept.Position);

        static (Node, WeakReference) Leave() {
            var room = new Node("room") { Position = new(0, 0, 2) };
            var child = new Node("child", room) { LocalPosition = new(1, 0, 0) };
            room.Destroy();
            Loop.Frame(0.02f);
            return (child, new(room));
        }
    }

    private static void Near(Vector3 wanted, Vector3 real, float within = 1e-3f) => Assert.True((wanted - real).Length() < within, $"{real} is not {wanted}");
}

public sealed class Links : Component {
    [Authored] public Probe? Friend;
    [Authored] public List<int> Numbers = [];
    [Authored] public EventList Hit = new();
}
