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

public sealed class EventSkillLibUnit : WeightInfo {
    [Ordinal(0)] public Skill_Type skillType;
}

public sealed class EventPropLibUnit : WeightInfo {
    [Ordinal(0)] public Prop_Item propType;
}

public sealed class EventScrollLibUnit : WeightInfo {
    [Ordinal(0)] public int type;
}

public sealed class EventEquipLibUnit : WeightInfo {
    /// <summary>Equipment within its tier.</summary>
    [Ordinal(0)] public int id;
}

public sealed class EventTurnLibUnit : WeightInfo {
    /// <summary>1 coins, 2 a skill, 3 a prop, 4 diamonds, 5 a scroll, 6 equipment.</summary>
    [Ordinal(0)] public int type;
    [Ordinal(1)] public int num;
}

public sealed class EventRascalUnit : WeightInfo {
    /// <summary>1 wins.</summary>
    [Ordinal(0)] public int type;
}
