namespace Lanternwood.Bot;

/// <summary>Events for tests and samples, without walking to a question mark.</summary>
public static class Meetings {
    public static EventTableInfo Row(Event_Type type) => StaticGroup<EventTableInfo>.Infos.Values.First(row => row.type == type);
    public static void Open(Event_Type type) => EventManager.instance!.Open(Row(type));
}
