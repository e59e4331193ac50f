namespace Lanternwood.Game;

/// <summary>A row of the prop table; its id is the <see cref="Prop_Item"/>. Its <see cref="elements"/> have no effect.</summary>
[Table("table/table_props")]
public sealed class PropInfo : CheckedInfo {
    /// <summary>For those who write the table.</summary>
    public string propName = "";
    public Prop_Type property;
    public Prop_Item type;
    /// <summary>0 any hero, else the one that may hold it.</summary>
    public int job;
    public ElementAttribute elements;
    public int effect;
    /// <summary>Rates; thousandths in the table.</summary>
    public float basis, adds;
    /// <summary>The witch's price, as a share of the base health; percent in the table.</summary>
    public float value;
    /// <summary>Rooms that a buff lasts.</summary>
    public int round;
    /// <summary>1 where it may be drawn, by <see cref="SchemaType"/>.</summary>
    public List<int> isOpen = [];

    public static PropInfo? Of(Prop_Item type) => StaticGroup<PropInfo>.GetStaticInfoById((int)type);

    public bool IsOpenIn(SchemaType mode) => isOpen.ElementAtOrDefault((int)mode) == 1;
    public bool Fits(PlayerRole hero) => job == 0 || job == (int)hero;

    protected override void Finish() {
        basis /= 1000;
        adds /= 1000;
        value /= 100;
        if (!Enum.IsDefined(type) || (int)type != Id) Fault($"type '{(int)type}'");
        if (!Enum.IsDefined(property)) Fault($"property '{(int)property}'");
        if (property == Prop_Type.BUFF && round < 1) Fault("a buff lasts at least one room");
    }

    protected override void LeaveOut() => isOpen = [];
}
