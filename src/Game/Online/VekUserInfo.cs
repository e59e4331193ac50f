namespace Lanternwood.Game;

/// <summary>Statistics about how this player plays. None are kept yet.</summary>
public static class VekUserInfo {
    public static int AppVersionNameCode => VekUtils.ThisVersionNameIntValue;
    /// <summary>Seconds.</summary>
    public static int TodayGameTime => 0;

    public static void Init() { }
    public static void ReloadNeededSave() { }
}
