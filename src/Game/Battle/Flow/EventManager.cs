namespace Lanternwood.Game;

/// <summary>The events on the floor of a room. None are placed yet.</summary>
public sealed class EventManager : Component {
    public static EventManager? instance { get; private set; }

    /// <summary>Health that events took from the hero's maximum in this run. It counts in the menu too, where there is no instance.</summary>
    public static int maxHp { get; set; }

    [Hidden] public Event_Type lastEventType;

    protected override void OnCreated() => instance = this;

    public void GetEvent() { }
}
