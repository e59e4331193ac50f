namespace Lanternwood.Game;

/// <summary>A row of the prop table; its id is the <see cref="Prop_Item"/>.</summary>
public sealed class PropInfo : StaticInfo {
    public string propName = "";
    public Prop_Type property;
    public Prop_Item type;
    /// <summary>0 any hero, else the one that may hold it.</summary>
    public int job;
    public ElementAttribute elements;
    public int effect;
    public float basis, adds, value;
    /// <summary>Rooms that a buff lasts.</summary>
    public int round;
    public List<int> isOpen = [];

    public static PropInfo? Of(Prop_Item type) => StaticGroup<PropInfo>.GetStaticInfoById((int)type);

    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (progressInfo.IsFinished) {
            basis /= 1000;
            adds /= 1000;
            value /= 100;
        }
        return false;
    }
}
