using System.Numerics;

namespace Lanternwood.Engine.Tests;

public class AnimatorTests : World {
    private const string Fighter = """
        bool IsWalk
        state Atk* speed AtkSpd
        Idle -> Walk when IsWalk
        Walk -> Idle when not IsWalk
        any -> Atk* when Attack*
        Atk* -> Idle
        clip Idle 1 loop
          body y .5 1 linear
        clip Walk .4 loop linear
          alternate leg pitch 0 -40, .2 40
          both arm roll 0 10
        clip Atk 1
          armR turn .5 -90 0 0, 1 0 0 0
          event .5 Hit(2)
          event end Hit(3)
        clip Dead .5
          body at end 0 0 2
          event 0 Hit(0)
        """;

    private static Animator Make(string controller = Fighter, Action<Animator>? setUp = null) {
        var template = Template.FromText("""
            <Node><has><Witness/><Witness/></has>
              <Node name="body" at="0 1 0">
                <Node name="armR" turn="0 0 20"/><Node name="armL"/><Node name="legR"/><Node name="legL"/>
              </Node>
            </Node>
            """);
        var node = template.Make();
        return node.Add<Animator>(a => { a.Controller = AnimatorController.FromText(controller); setUp?.Invoke(a); });
    }

    private static string Heard(Animator animator) => animator.Get<Witness>()!.Heard;
    private static Node Part(Animator animator, string name) => animator.Node.Find(name == "body" ? name : "body/" + name)!;

    [Fact]
    public void Speed_parameters_bring_events_forward_and_another_state_drops_them() {
        var animator = Make();
        animator.SetFloat("AtkSpd", 2);
        animator.SetTrigger("Attack");
        Loop.Run(0.23f, 0.01f);
        Assert.Equal("", Heard(animator));
        Loop.Run(0.04f, 0.01f);
        Assert.Equal("2", Heard(animator));
        Assert.Equal(2, animator.Current().Speed);
        Assert.All(animator.Node.GetAll<Witness>(), w => Assert.Equal("2", w.Heard));

        animator.SetTrigger("Attack");
        Loop.Run(0.2f, 0.01f);
        animator.Play("Walk");
        Assert.True(animator.IsIn("Walk"));
        Loop.Run(1);
        Assert.Equal("2", Heard(animator));
    }

    [Fact]
    public void Events_fire_at_both_ends_and_again_in_each_turn() {
        var animator = Make("clip Beat .1 loop\n event 0 Hit(1)\n event .05 Hit(2)\n event end Hit(3)");
        Loop.Run(0.26f, 0.01f);
        Assert.Equal("12312312", Heard(animator));
        // Two turns in one frame.
        Loop.Frame(0.1f);
        Loop.Frame(0.1f);
        Assert.Equal("12312312312312", Heard(animator));
    }

    [Fact]
    public void The_trigger_set_last_wins_and_an_ended_state_holds_its_pose() {
        var animator = Make("""
            any -> Open when OpenDoor1
            any -> Closed when CloseDoor1
            clip Closed 0.1
            clip Open 0.5
              body y end 3
            """);
        animator.SetTrigger("CloseDoor1");
        animator.SetTrigger("OpenDoor1");
        Loop.Frame(0.02f);
        Assert.True(animator.IsIn("Open"));
        Loop.Run(1);
        Assert.True(animator.IsIn("Open"));
        Assert.Equal(4, Part(animator, "body").LocalPosition.Y, 3);
    }

    [Fact]
    public void States_follow_parameters_and_ends() {
        var animator = Make();
        Loop.Frame(0.02f);
        Assert.True(animator.IsIn("Idle"));
        animator.SetBool("IsWalk", true);
        animator.SetBool("NoSuch", true);
        Loop.Frame(0.02f);
        Assert.True(animator.IsIn("Walk"));
        animator.SetTrigger("Attack");
        Loop.Run(0.5f);
        Assert.True(animator.IsIn("Atk"));
        Loop.Run(0.6f);
        Assert.True(animator.IsIn("Walk"));
        Assert.False(animator.Play("NoSuch"));
        // Asked again each frame, a state goes on; with a start it begins anew.
        Loop.Run(0.1f);
        float time = animator.Current().Time;
        animator.Play("Walk");
        Assert.Equal(time, animator.Current().Time);
        animator.Play("Walk", 0, 0.5f);
        Assert.Equal(0.5f, animator.Current().Time);
    }

    [Fact]
    public void Parts_move_about_the_pose_they_were_built_in() {
        var animator = Make();
        animator.SetBool("IsWalk", true);
        animator.Play("Walk");
        Loop.Frame(0);
        Assert.Equal(320, Part(animator, "legR").LocalEuler.X, 2);
        Assert.Equal(40, Part(animator, "legL").LocalEuler.X, 2);
        Assert.Equal(30, Part(animator, "armR").LocalEuler.Z, 2);
        Assert.Equal(350, Part(animator, "armL").LocalEuler.Z, 2);
        Loop.Frame(0.1f);
        Assert.True(Part(animator, "legR").LocalEuler.X is < 0.1f or > 359.9f);
        // What the next clip leaves alone goes back.
        animator.SetBool("IsWalk", false);
        animator.Play("Idle", 0, 0.25f);
        Loop.Frame(0);
        Assert.Equal(20, Part(animator, "armR").LocalEuler.Z, 2);
        Assert.Equal(1.5f, Part(animator, "body").LocalPosition.Y, 3);
    }

    [Fact]
    public void An_exchanged_model_moves_like_the_old_one() {
        var animator = Make("clip Lean 1\n body pitch 0 30");
        Loop.Frame(0.02f);
        Part(animator, "body").Destroy();
        var body = new Node("body", animator.Node);
        Loop.Run(0.1f);
        Assert.Equal(30, body.LocalEuler.X, 2);
    }

    [Fact]
    public void Poses_melt_into_each_other() {
        var animator = Make("blend .2\nclip Low 1\nclip High 1\n body y 0 2");
        Loop.Frame(0.1f);
        animator.Play("High");
        Loop.Frame(0.1f);
        Assert.Equal(2, Part(animator, "body").LocalPosition.Y, 3);
        Loop.Frame(0.1f);
        Assert.Equal(3, Part(animator, "body").LocalPosition.Y, 3);
    }

    [Fact]
    public void Deactivation_forgets_state_and_triggers() {
        var animator = Make();
        animator.Play("Dead");
        animator.SetBool("IsWalk", true);
        Loop.Run(1);
        animator.Node.Active = false;
        Assert.Equal(new(0, 1, 0), Part(animator, "body").LocalPosition);
        animator.SetTrigger("Attack");
        Assert.Equal("", animator.Current().Name);
        Assert.Equal(1, animator.LengthOf("Atk"));
        animator.Node.Active = true;
        Loop.Run(0.1f);
        Assert.True(animator.IsIn("Idle"));
    }

    [Fact]
    public void An_event_added_while_playing_belongs_to_one_animator() {
        var controller = AnimatorController.FromText(Fighter);
        Animator one = Make("", a => a.Controller = controller), other = Make("", a => a.Controller = controller);
        Assert.True(one.AddEvent("Atk", 0.5f, "Hit", 7));
        Assert.False(one.AddEvent("Atk", 1.5f, "Hit"));
        Assert.False(one.AddEvent("Nothing", 0, "Hit"));
        Assert.Equal([2, 7, 3], one.EventsOf("Atk").Select(e => e.Argument));
        one.SetTrigger("Attack");
        other.SetTrigger("Attack");
        Loop.Run(0.6f);
        Assert.Equal("27", Heard(one));
        Assert.Equal("2", Heard(other));
    }

    [Fact]
    public void Panels_move_on_while_the_game_stands() {
        Animator panel = Make(setUp: a => a.Unscaled = true), fighter = Make();
        Time.Scale = 0;
        panel.Play("Dead");
        fighter.Play("Dead");
        Loop.Run(1);
        Assert.Equal(2, Part(panel, "body").LocalPosition.Z, 3);
        Assert.Equal(0, Part(fighter, "body").LocalPosition.Z, 3);
    }

    [Fact]
    public void Clips_win_over_tweens_and_late_hooks_over_both() {
        var animator = Make("clip Still 1 loop\n body y 0 2\n body Tint.color 0 #000000, .5 #ffffff\n body Tint.level 0 4");
        var body = Part(animator, "body");
        var tint = body.Add<Tint>();
        Tween.LocalPosition(body, Vector3.Zero, 1);
        Loop.Run(0.27f);
        Assert.Equal(3, body.LocalPosition.Y, 3);
        Assert.Equal((0.5f, 4), (MathF.Round(tint.Color.R, 1), tint.Level));
        body.Add<Late>();
        Loop.Run(0.1f);
        Assert.Equal(9, body.LocalPosition.Y);
    }

    [Fact]
    public void Layers_and_behaviours_run_beside_the_clips() {
        Echo.Log.Clear();
        var animator = Make("""
            clip Walk .5 loop
              body y 0 1
              armR pitch 0 10
            layer face
            state Calm
            state Shout behaviour Echo word=hey
            Calm -> Shout when Angry
            Shout -> Calm
            clip Shout .1
              armR pitch 0 50
            """);
        animator.SetTrigger("Angry");
        Loop.Frame(0.02f);
        Assert.Equal(50, Part(animator, "armR").LocalEuler.X, 2);
        Assert.Equal(2, Part(animator, "body").LocalPosition.Y, 3);
        Loop.Run(0.3f);
        Assert.True(animator.IsIn("Calm", 1));
        Assert.Equal(10, Part(animator, "armR").LocalEuler.X, 2);
        animator.Node.DestroyNow();
        Assert.Equal(["enter hey 1", "update", "exit", "gone"], Echo.Log.Distinct());
    }

    [Theory]
    [InlineData("clip A 1\n body y 1 x", "text.anim:2: 'x' is no number")]
    [InlineData("clip A 1\n body at 1 2", "text.anim:2: '1 2' must have 3 numbers behind its time")]
    [InlineData("clip A 1\n body y .5 1, .2 1", "text.anim:2: the keys of a track must follow each other in time")]
    [InlineData("body y 1 2", "text.anim:1: 'body' is no word for this place; a clip must come first")]
    [InlineData("clip A 1\nA -> B", "text.anim:2: there is no state 'B'")]
    [InlineData("clip A 1\nuse Nowhere", "text.anim:2: there is no 'Nowhere' to use")]
    [InlineData("clip A 1\n tail y .5 1\n event 0 Fly", "text.anim:1: A: text has no part 'tail'")]
    [InlineData("clip A 1\n event 0 Fly", "text.anim:1: A: text has no operation 'Fly'")]
    public void Mistakes_are_named_and_the_rest_plays(string text, string complaint) {
        ExpectErrors("text.anim:");
        var animator = Make(text + "\nclip Sound 1\n body y 0 1");
        Loop.Frame(0.02f);
        Assert.Contains(complaint, Lines);
        animator.Play("Sound");
        Loop.Frame(0.02f);
        Assert.Equal(2, Part(animator, "body").LocalPosition.Y, 3);
    }

    [Fact]
    public void A_file_says_otherwise_than_the_one_it_uses() {
        string folder = Directory.CreateTempSubdirectory("lanternwood").FullName;
        try {
            Directory.CreateDirectory(folder + "/Anim");
            File.WriteAllText(folder + "/Anim/Base.anim", "start Idle\nIdle -> Fly when Go\nclip Idle 1\nclip Hit 1\nclip Walk 1");
            File.WriteAllText(folder + "/Anim/Cat.anim", "use Base\nclip Hit 3\nclip Idle 2");
            Loop.Init(folder);
            var cat = Animators.Load("anim/cat")!;
            Assert.Equal(["Hit 3", "Idle 2", "Idle 1", "Hit 1", "Walk 1"], cat.Clips.Select(c => $"{c.Name} {c.Length}"));
            var animator = Template.FromText("<Node><has><Animator controller=\"Anim/Cat\"/></has></Node>").Make().Get<Animator>()!;
            Assert.Equal(new StateInfo("Idle", 0, 2, 1, false), animator.Current());
            Assert.Empty(Lines);
        }
        finally { Directory.Delete(folder, true); }
    }

    public class Witness : Component {
        public string Heard = "";
        [Operation] public void Hit(int number) => Heard += number;
    }

    public class Tint : Component {
        [Authored] public Color Color { get; set; }
        [Authored] public int Level;
    }

    public class Late : Component {
        protected override void OnLate() => Node.LocalPosition = new(0, 9, 0);
    }

    public class Echo : StateBehaviour {
        public static readonly List<string> Log = [];
        [Authored] public string Word = "";
        protected override void OnEnter(Animator animator, StateInfo state, int layer) => Log.Add($"enter {Word} {layer}");
        protected override void OnUpdate(Animator animator, StateInfo state, int layer) => Log.Add("update");
        protected override void OnExit(Animator animator, StateInfo state, int layer) => Log.Add("exit");
        protected override void OnDestroyed() => Log.Add("gone");
    }

    [Fact]
    public void What_a_clip_brings_in_is_not_seen_before_it() {
        var node = Make("clip Appear .1\n  . size 0 0, .1 1").Node;
        node.Active = false;
        // Most answers that a screen waits for come here, when the animators have had their turn.
        Loop.Ending += () => node.Active = true;
        List<float> sizes = [];
        Loop.Draw = () => sizes.Add(node.Scale.X);
        Loop.Run(0.2f, 0.02f);
        Assert.Equal((0, 1), (sizes[0], sizes[^1]));
    }
}
