using System.Numerics;

namespace Lanternwood.Engine.Tests;

public class TweenTests : World {
    private readonly List<string> log = [];

    private Tween Logged(Tween tween, string name = "") =>
        tween.OnStart(() => log.Add(name + "start")).OnUpdate(() => log.Add(name + "update")).OnComplete(() => log.Add(name + "complete")).OnKill(() => log.Add(name + "kill"));

    [Fact]
    public void A_step_timer_updates_once_a_step_and_ends_in_order() {
        var mover = new Node();
        Logged(Tween.Timer(null, 0.5f).InSteps().OnUpdate(() => mover.LocalPosition += new Vector3(20 * Time.Delta, 0, 0)));
        Assert.Empty(log);
        Loop.Run(1);
        Assert.Equal(["start", .. Enumerable.Repeat("update", 25), "complete", "kill"], log);
        Assert.Equal(10, mover.LocalPosition.X, 3);
    }

    [Theory]
    [InlineData(0.1f, 5)]
    [InlineData(0.7f, 35)]
    [InlineData(12.34f, 617)]
    [InlineData(0, 1)]
    public void Lengths_in_steps_are_exact(float seconds, int updates) {
        Logged(Tween.Timer(null, seconds).InSteps());
        Loop.Run(seconds + 0.5f);
        Assert.Equal(updates, log.Count(l => l == "update"));
    }

    [Fact]
    public void Killed_early_only_the_kill_callback_runs_once() {
        var timer = Logged(Tween.Timer(null, 1));
        timer.OnKill(timer.Kill);
        Loop.Run(0.5f);
        log.Clear();
        timer.Kill();
        timer.Kill();
        Loop.Run(1);
        Assert.Equal(["kill"], log);
        // The handle of a tween that is over must not reach the one that took its place.
        var other = Tween.Timer(null, 1);
        timer.Kill();
        Assert.True(other.Running);
        Assert.False(timer.Running);
    }

    [Fact]
    public void Targets_are_told_apart_by_reference() {
        var node = new Node();
        var part = node.Add<TweenProbe>();
        Tween ofNode = Tween.Timer(node, 1), ofPart = Tween.Timer(part, 1);
        Tweens.SetSpeed(part, 2);
        Tweens.Kill(node);
        Assert.False(ofNode.Running);
        Loop.Run(0.4f);
        Assert.Equal(0.8f, ofPart.Value, 2);
    }

    [Fact]
    public void When_its_node_is_gone_a_timer_goes_on_and_a_movement_ends_silently() {
        var node = new Node();
        Logged(Tween.Timer(node, 1), "timer ");
        Logged(Tween.Position(node, Vector3.One, 1), "move ");
        Logged(Tween.Timer(node, 0.1f).Repeat(), "endless ");
        Loop.Run(0.5f);
        node.Destroy();
        log.Clear();
        Loop.Run(0.1f);
        Assert.Equal(1, Tweens.Count);
        Loop.Run(1);
        Assert.Equal(["timer complete", "timer kill"], log.TakeLast(2));
        Assert.DoesNotContain(log, l => l.StartsWith("move") || l.StartsWith("endless"));
    }

    [Fact]
    public void Each_clock_stops_for_its_own_reasons() {
        Tween game = Tween.Timer(null, 1), real = Tween.Timer(null, 1).Unscaled();
        Time.Scale = 0.5f;
        Loop.Run(0.5f);
        Assert.Equal(0.25f, game.Value, 2);
        Assert.Equal(0.5f, real.Value, 2);
        Time.Scale = 0;
        Loop.Run(0.4f);
        Assert.Equal(0.25f, game.Value, 2);
        Assert.Equal(0.9f, real.Value, 2);
        real.Pause();
        Loop.Run(1);
        Assert.True(real.Running);
        real.Resume();
        Loop.Run(0.2f);
        Assert.False(real.Running);
    }

    [Fact]
    public void A_sequence_runs_its_parts_at_their_times_and_calls_in_order() {
        var node = new Node();
        var sequence = Tween.Sequence(node).InSteps()
            .Append(Tween.LocalPosition(node, new(1, 0, 0), 0.2f))
            .Join(Tween.Scale(node, 2, 0.1f))
            .Call(() => log.Add($"moved {node.LocalPosition.X}"))
            .Call(() => log.Add("second"))
            .Wait(0.2f)
            .Call(() => log.Add("late"))
            .Call(0.1f, () => log.Add($"scaled {node.LocalScale.Y}"));
        Logged(sequence);
        int steps = 0;
        sequence.OnUpdate(() => steps++);
        Loop.Run(1);
        Assert.Equal(20, steps);
        Assert.Equal(["start", "scaled 2", "moved 1", "second", "late", "complete", "kill"], log.Where(l => l != "update"));
    }

    [Fact]
    public void Sequences_repeat_and_a_killed_one_ends_its_parts() {
        var node = new Node();
        var inner = Tween.LocalPosition(node, Axis.Y, 1, 0.1f).Ease(Ease.Linear).OnKill(() => log.Add("inner"));
        var pulse = Tween.Sequence(node).Append(inner).Call(() => log.Add("top")).Append(Tween.LocalPosition(node, Axis.Y, 0, 0.1f)).Repeat();
        Loop.Run(1.05f);
        Assert.Equal(5, log.Count);
        Assert.Equal(0.5f, node.LocalPosition.Y, 1);
        pulse.Kill();
        Assert.Equal("inner", log[^1]);
        Loop.Frame(0.02f);
        Assert.Equal(0, Tweens.Count);
    }

    [Fact]
    public void A_sequence_can_run_back_and_forth() {
        var node = new Node();
        Tween.Sequence(node).InSteps()
            .Append(Tween.LocalPosition(node, Axis.X, 1, 0.1f)).Call(() => log.Add($"{node.LocalPosition.X}")).Append(Tween.LocalPosition(node, Axis.X, 3, 0.1f))
            .Repeat(2, true);
        Loop.Run(0.2f);
        Assert.Equal(3, node.LocalPosition.X, 3);
        Loop.Run(0.3f);
        Assert.Equal(["1", "1"], log);
        Assert.Equal(0, node.LocalPosition.X);
    }

    [Fact]
    public void Callbacks_may_make_and_kill_tweens_and_fail() {
        ExpectErrors("broken");
        Tween.Timer(this, 0.1f).OnUpdate(() => throw new InvalidOperationException("broken")).OnComplete(() => {
            Tweens.Kill(this);
            Logged(Tween.Timer(this, 0), "next ");
            log.Add("made");
        });
        var victim = Logged(Tween.Timer(this, 5), "victim ");
        Loop.Run(0.3f);
        Assert.False(victim.Running);
        Assert.Equal(["victim kill", "made", "next start", "next update", "next complete", "next kill"], log.Where(l => !l.StartsWith("victim s") && !l.StartsWith("victim u")));
        Assert.Contains(Lines, l => l.Contains("broken"));
    }

    [Fact]
    public void Properties_reach_their_ends() {
        var node = new Node { LocalEuler = new(0, 350, 0) };
        node.Rect = new Rect { SizeDelta = new(10, 10) };
        var probe = node.Add<TweenProbe>();
        float number = 3;
        Tween.LocalRotation(node, new(0, 10, 0), 1).Ease(Ease.Linear);
        Tween.Anchored(node, Axis.X, 8, 1);
        Tween.Size(node, new(30, 20), 1);
        Tween.Alpha(probe, 0.5f, 1);
        Tween.Field(probe, "level", 7, 1);
        Tween.Float(null, () => number, v => number = v, 8, 1);
        Loop.Run(0.5f);
        Assert.True(node.LocalEuler.Y is < 1 or > 359, "the shortest way");
        Assert.Equal(6, node.Rect.AnchoredPosition.X, 1);
        Loop.Run(0.6f);
        Assert.Equal((8, 0, 30, 20), (node.Rect.AnchoredPosition.X, node.Rect.AnchoredPosition.Y, node.Rect.Size.X, node.Rect.Size.Y));
        Assert.Equal((0.5f, 1, 7, 8f), (probe.Color.A, probe.Color.G, probe.Level, number));
    }

    [Fact]
    public void Back_and_forth_comes_home_and_shakes_leave_no_trace() {
        var node = new Node { LocalPosition = new(1, 2, 3) };
        Tween.Scale(node, 2, 0.1f).Repeat(2, true);
        Tween.ShakePosition(node, 0.5f, new(0.5f, 0.5f, 0), 20);
        var second = Tween.ShakePosition(node, 5, Vector3.One).Delay(0.1f);
        Loop.Run(0.1f);
        Assert.Equal(2, node.LocalScale.X, 1);
        Assert.NotEqual(new(1, 2, 3), node.LocalPosition);
        Loop.Run(0.6f);
        second.Kill();
        Assert.Equal(1, node.LocalScale.X, 4);
        Assert.Equal(new(1, 2, 3), node.LocalPosition);
    }

    public class TweenProbe : Component {
        [Authored] public Color Color { get; set; } = Color.White;
        [Authored] public int Level;
    }
}
