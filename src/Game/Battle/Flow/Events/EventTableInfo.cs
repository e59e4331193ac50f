namespace Lanternwood.Game;

/// <summary>A row of the event table: what may be won or lost with an event on the floor of a room.</summary>
public sealed class EventTableInfo : StaticInfo {
    /// <summary>For those who write the table.</summary>
    public string name = "";
    public Event_Type type;
    public List<EventSkillLibUnit> skill = [];
    public List<EventPropLibUnit> item = [];
    public List<EventScrollLibUnit> scroll = [];
    public List<EventEquipLibUnit> equip = [];
    /// <summary>The rewards, in the order in which they are shown.</summary>
    public List<EventTurnLibUnit> weightInfo = [];
    public List<EventRascalUnit> cards = [];
    /// <summary>Row of the stage table: the elite room that a soldier leads to.</summary>
    public int scene;
}
