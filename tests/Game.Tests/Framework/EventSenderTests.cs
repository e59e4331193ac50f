namespace Lanternwood.Game.Tests;

public sealed class EventSenderTests : GameWorld {
    private readonly EventSender bus = new();
    private string heard = "";

    private EventListener Listen(string name, int order, Action<GameEvent>? then = null, object? holder = null) {
        var listener = new EventListener(holder, "e", e => { heard += name; then?.Invoke(e); }, order);
        bus.Add(listener);
        return listener;
    }

    private string Send() {
        heard = "";
        bus.Send("e");
        return heard;
    }

    [Fact]
    public void Listeners_hear_by_order_newest_first_and_may_leave_or_stop_it() {
        bool stops = false;
        Listen("A", 0, e => { if (stops) e.StopPropagate(); });
        Listen("B", 0, e => e.DeleteOnceCurrentEventListenerWhenTriggerListener = stops);
        Listen("C", -1);
        Listen("D", 1);
        Listen("-", 1).isEnabled = false;
        Assert.Equal("CBAD", Send());
        stops = true;
        Assert.Equal("CBA", Send());
        Assert.Equal("CA", Send());
    }

    [Fact]
    public void Listeners_go_with_their_holder() {
        var panel = new Node();
        Listen("p", 0, null, panel);
        Listen("n", 0);
        panel.Destroy();
        Assert.Equal("n", Send());
        var other = new Node();
        Listen("o", 0, null, other);
        bus.Remove(null, "e");
        Assert.Equal("o", Send());
        bus.Remove(other, (string?)null);
        Assert.Equal("", Send());
    }

    [Fact]
    public void Listeners_can_come_and_go_while_an_event_goes_round() {
        EventListener? late = null;
        late = Listen("x", 0);
        Listen("a", 0, _ => {
            bus.Remove(late!);
            if (heard == "a") { Listen("now", 1); Listen("next", 0); Listen("new order", 5); }
        });
        Listen("z", 1);
        Assert.Equal("anowz", Send());
        Assert.Equal("nextanowznew order", Send()[..18]);
    }

    [Fact]
    public void What_a_listener_throws_reaches_the_sender() {
        Listen("a", 0, _ => throw new InvalidOperationException());
        Assert.Throws<InvalidOperationException>(() => bus.Send("e"));
        bus.Send("nobody");
    }
}
