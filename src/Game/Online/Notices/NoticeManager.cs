namespace Lanternwood.Game;

/// <summary>Notices from the server, and which of them the player knows. Nothing delivers or shows any.</summary>
public static class NoticeManager {
    public static readonly Dictionary<string, NoticeUnit> noticeUnits = [];
    public static readonly AutoSaveHashSet<string> noticeIdList = new("__NM_NIL", []);

    public static void Init() => ReloadNeededSave();
    public static void ReloadNeededSave() => noticeIdList.Reload([]);
}
