namespace Lanternwood.Game;

/// <summary>The chapters and how far the player came in them.</summary>
public static class ChapterManager {
    public static void Init() => StaticGroup<ChapterTableInfo>.ReloadFromJsonFile("table/table_Chapter");
    public static ChapterTableInfo? Row(int chapter) => StaticGroup<ChapterTableInfo>.GetStaticInfoById(chapter);
    public static int GetChapterLevelNum(int chapter) => Row(chapter)?.stagenumber ?? 0;
    public static int GetMaxChapterNum() => StaticGroup<ChapterTableInfo>.Infos.Values.Count(static c => c.isOpen == 1);
}
