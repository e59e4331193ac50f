using System.Collections;

namespace Lanternwood.Engine.Tests;

public class LoopTests : World {
    private static readonly List<string> log = [];

    [Fact]
    public void One_frame_runs_in_its_order() {
        log.Clear();
        Layers.SetMeet(0, 0, true);
        new Node("wall").Add<BoxCollider>();
        var node = new Node();
        node.Add<SphereCollider>(static s => s.Kind = ColliderKind.Pass);
        node.Add<HookRecorder>();
        node.Add<Animator>(a => a.Controller = AnimatorController.FromText("clip Beat 1\n event 0 Beat"));
        Tween.Timer(null, 0).OnUpdate(() => log.Add("frame tween"));
        Tween.Timer(null, 0).InSteps().OnUpdate(() => log.Add("step tween"));
        Loop.Ending += () => log.Add("ending");
        Loop.Frame(Time.StepLength);
        Assert.Equal(["start", "step", "step tween", "contact", "frame", "routine", "frame tween", "clip event", "late", "ending", "destroyed"], log);
    }

    [Fact]
    public void What_a_frame_makes_is_in_its_place_when_that_frame_is_drawn() {
        Tween.Timer(null, 0).OnComplete(static () => new Node("made").Add<Placer>());
        Loop.Frame(Time.StepLength);
        Assert.Equal(7, Node.Named("made")!.Position.X);
    }

    private sealed class Placer : Component {
        protected override void OnLate() => Node.Position = new(7, 0, 0);
    }

    [Fact]
    public void What_turns_evenly_still_does_after_four_days() {
        // The pause swallows the steps of the long frame.
        Input.Source = static () => Time.Scale = 0;
        Time.Scale = 3.5e6f;
        Loop.Frame(0.1f);
        Input.Source = null;
        Time.Scale = 1;
        float before = Time.Turned(90);
        Loop.Frame(0.02f);
        Assert.Equal(1.8f, (Time.Turned(90) - before + 360) % 360, 0.01f);
    }

    public class HookRecorder : Component {
        protected override void OnCreated() => Run(Steps());
        protected override void OnStart() => log.Add("start");
        protected override void OnStep() => log.Add("step");
        protected override void OnFrame() => log.Add("frame");
        protected override void OnContactBegin(in Contact contact) => log.Add("contact");
        [Operation] public void Beat() => log.Add("clip event");
        protected override void OnLate() {
            log.Add("late");
            Node.Destroy();
        }
        protected override void OnDestroyed() => log.Add("destroyed");

        private static IEnumerator Steps() {
            yield return null;
            log.Add("routine");
        }
    }
}
