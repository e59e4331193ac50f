namespace Lanternwood.Game.Tests;

public sealed class FixedMainLoopTests : Arena {
    private readonly List<string> heard = [];
    private readonly FixedMainLoop loop;

    public FixedMainLoopTests() => loop = new Node("Queue").Add<FixedMainLoop>();

    private Action Say(string what) => () => heard.Add($"{what} {loop.timer}");

    [Fact]
    public void Calls_at_whole_milliseconds() {
        loop.Push(200, Say("a"));
        loop.Push(50, Say("late"));
        loop.Push(200, Say("b"));
        loop.Push(0, Say("now"));
        loop.Push(-1, Say("never"));
        loop.Refresh();
        Frames(10);
        Assert.Equal(["now 0", "late 60"], heard);
        Frames(1);
        Assert.Equal(["now 0", "late 60", "a 200", "b 200"], heard);
    }

    [Fact]
    public void Out_of_order_the_first_pushed_holds_up_the_rest() {
        loop.Push(400, Say("a"));
        loop.Push(200, Say("b"));
        Frames(30);
        Assert.Equal(["a 400", "b 420"], heard);
    }

    [Fact]
    public void A_call_may_begin_the_queue_anew() {
        loop.Push(40, () => {
            loop.Init();
            loop.Push(40, Say("again"));
        });
        loop.Push(60, Say("forgotten"));
        Frames(10);
        Assert.Equal(["again 40"], heard);
    }
}
