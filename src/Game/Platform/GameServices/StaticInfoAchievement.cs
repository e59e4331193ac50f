namespace Lanternwood.Game;

/// <summary>An achievement at the channel's service.</summary>
[Table("table/table_achievements", HasTextIds = true)]
public sealed class StaticInfoAchievement : StaticInfo {
    /// <summary>Its group.</summary>
    public int type;
    public float needValue;
    public NeedCompare needCompare;
    public string androidID = "", iosID = "";

    public string CurrentPlatformID => androidID;

    public bool IsReachedBy(float value) => needCompare switch {
        NeedCompare.AtMost => value <= needValue,
        NeedCompare.Above => value > needValue,
        NeedCompare.Below => value < needValue,
        NeedCompare.Equal => value == needValue,
        _ => value >= needValue,
    };
}
