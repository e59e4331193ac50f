namespace Lanternwood.Game.Tests;

public sealed class DispatcherTests : GameWorld {
    private sealed class Holder : Component;
    private readonly List<string> said = [];

    public DispatcherTests() {
        _ = PerFrameCallbacker.Instance;
        Frames(3);
    }

    [Fact]
    public void Delayed_calls_wait_their_time_and_run_newest_first() {
        ExpectErrors("on purpose");
        VekExtend.DelayCall(null, 0, () => said.Add("a"));
        VekExtend.DelayCall(null, 0, () => {
            said.Add("b");
            VekExtend.DelayCall(null, 0, () => said.Add("later"));
            throw new InvalidOperationException("on purpose");
        });
        VekExtend.DelayCall(null, 0.1f, () => said.Add("slow"));
        Frames(1);
        Assert.Empty(said);
        Frames(1);
        Assert.Equal(["b", "a"], said);
        Assert.Contains(Lines, l => l.Contains("on purpose"));
        Frames(1);
        Assert.Equal(2, said.Count);
        Frames(1);
        Assert.Equal(["b", "a", "later"], said);
        Frames(3);
        Assert.Equal("slow", said[^1]);
    }

    [Fact]
    public void A_pause_holds_scaled_calls_only_and_a_gone_holder_drops_its_own() {
        var holder = new Node().Add<Holder>();
        holder.DelayCall(0, () => said.Add("holder"));
        VekExtend.DelayCall(null, 1, () => said.Add("scaled"), true);
        VekExtend.DelayCall(null, 1, () => said.Add("real"));
        Time.Scale = 0;
        holder.Node.Destroy();
        Frames(250);
        Assert.Equal(["real"], said);
        Time.Scale = 1;
        Frames(60);
        Assert.Equal(["real", "scaled"], said);
    }

    [Fact]
    public void A_schedule_runs_at_once_then_every_frame_until_it_says_no() {
        var one = new Node().Add<Holder>();
        var other = new Node().Add<Holder>();
        int count = 0;
        one.Schedule("x", _ => false);
        Assert.False(one.IsScheduled("x"));
        // One that ends may leave another of its name behind.
        one.Schedule("y", _ => { one.Schedule("y", _ => true); return false; });
        Assert.True(one.IsScheduled("y"));
        one.Schedule("x", _ => { said.Add("old"); return true; });
        one.Schedule("x", args => ++count < (int)args![0]!, 3);
        other.Schedule("x", _ => true);
        Assert.Equal((1, 1), (said.Count, count));
        Frames(5);
        Assert.Equal((1, 3), (said.Count, count));
        Assert.False(one.IsScheduled("x"));
        Assert.True(other.IsScheduled("x"));
        other.UnscheduleAll();
        Assert.False(other.IsScheduled("x"));
    }

    [Fact]
    public void Actions_of_other_threads_all_run_on_the_main_thread_in_their_order() {
        ExpectErrors("InvalidOperationException");
        var ran = new List<(int Thread, int Number)>();
        int main = Environment.CurrentManagedThreadId;
        Parallel.For(0, 4, thread => {
            for (int i = 0; i < 1000; i++) {
                int number = i;
                PerFrameCallbacker.RunOnMainThread(() => {
                    Assert.Equal(main, Environment.CurrentManagedThreadId);
                    ran.Add((thread, number));
                    if (number == 500) throw new InvalidOperationException();
                });
            }
        });
        Frames(1);
        Assert.Equal(4000, ran.Count);
        foreach (var thread in ran.GroupBy(r => r.Thread)) Assert.Equal(Enumerable.Range(0, 1000), thread.Select(r => r.Number));
    }

    [Fact]
    public void One_failing_handler_costs_nobody_else_a_pass() {
        ExpectErrors("InvalidOperationException");
        PerFrameCallbacker.PerFrameEvent += () => throw new InvalidOperationException();
        PerFrameCallbacker.PerFrameEvent += () => said.Add("event");
        PerFrameCallbacker.AddPerFrameCallback("once", () => { said.Add("once"); PerFrameCallbacker.RemovePerFrameCallback("once"); });
        Assert.Throws<ArgumentException>(() => PerFrameCallbacker.AddPerFrameCallback("once", () => { }));
        PerFrameCallbacker.OnApplicationPauseEvent += _ => throw new InvalidOperationException();
        DataCoder.SaveValue("new key", 1);
        Frames(2);
        Loop.SetBackground(true);
        Loop.SetBackground(false);
        Assert.Equal(["event", "once", "event"], said);
        Restart();
        Assert.True(DataCoder.HasKey("new key"));
    }

    [Fact]
    public void Played_time_counts_while_the_game_is_played_and_outlives_a_crash_by_15_seconds() {
        double before = PerFrameCallbacker.TotalPlayedTime;
        Loop.SetBackground(true);
        Frames(50);
        Loop.SetBackground(false);
        PerFrameCallbacker.Instance.SetGameStopWatchPause(true);
        VekExtend.DelayCall(null, 0.5f, () => said.Add("still counts"));
        Frames(50);
        Assert.Single(said);
        Assert.Equal(before, PerFrameCallbacker.TotalPlayedTime);
        PerFrameCallbacker.Instance.SetGameStopWatchPause(false);
        Frames(16 * 50);
        Assert.Equal(before + 16, PerFrameCallbacker.TotalPlayedTime, 0.03);
        // What a crash leaves is what was last saved.
        Assert.InRange(DataCoder.LoadValue<double>("P_P-T"), 15, 15.1);
    }

    [Theory]
    [InlineData("OnRequestCommonAdsPermissionsResult", "OnRequestCommonAdsPermissionsResult", "")]
    [InlineData("E|2i!d/p3", "E", "<>")]
    [InlineData("E|2i!d/p3CommonResult|2i!d/p31001|2i!d/p3", "E", "<CommonResult><1001><>")]
    public void Native_texts_become_events(string message, string name, string args) {
        VekExtend.AddEventListener(null, name, e => said.Add(string.Concat(e.Args!.Select(a => $"<{a}>"))));
        Node.Named("PerFrameCallbackerInstance")!.Send("OnPlatformMessage", message);
        Assert.Equal([args], said);
    }

    [Fact]
    public void Steps_of_a_queue_follow_one_another() {
        ActionQueue? queue = null;
        ActionQueue.RunActionQueue(3, q => { queue = q; said.Add($"{q.GetNowActionIndex()} {q.IsNowLastAction()}"); });
        Assert.Single(said);
        for (int i = 0; i < 4; i++) queue!.RunNext();
        Assert.Equal(["0 False", "1 False", "2 True"], said);
    }
}
