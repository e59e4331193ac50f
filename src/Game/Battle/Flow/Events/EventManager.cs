namespace Lanternwood.Game;

/// <summary>The events on the floor of a room.</summary>
public sealed class EventManager : Component {
    public static EventManager? instance { get => field.OrNone(); private set; }

    /// <summary>Health that events took from the hero's maximum in this run. It counts in the menu too, where there is no instance.</summary>
    public static int maxHp { get; set; }

    /// <summary>Events come to the floor. They stay away as long as nothing would open when the hero touches them.</summary>
    [Authored] public bool isOpen;
    public Event_Type lastEventType;

    protected override void OnCreated() {
        instance = this;
        StaticGroup<EventTableInfo>.ReloadFromJsonFile("table/table_event");
    }

    public void GetEvent() { }
    /// <summary>Kind, id and number of each reward of an event; none are drawn yet.</summary>
    public List<int[]> GetEventItemList(int propType, int eventId) => [];
}
