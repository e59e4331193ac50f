namespace Lanternwood.Game;

public static class FirstTimes {
    public static bool IsUsed(this FirstTime flag) => DataCoder.LoadValue<bool>(flag.ToString());

    /// <summary>True once in a player's life.</summary>
    public static bool Use(this FirstTime flag) {
        if (flag.IsUsed()) return false;
        DataCoder.SaveValue(flag.ToString(), true);
        return true;
    }

    /// <summary>The prop that introduces an event, the first time and unless the run holds it already.</summary>
    public static EventReward? UseFor(this FirstTime flag, Prop_Item prop) =>
        flag.Use() && !PropManager.instance.IsHaveProp(prop) ? EventReward.Of(prop) : null;
}
