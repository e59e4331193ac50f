namespace Lanternwood.Game;

/// <summary>The furthest room of the furthest chapter in one mode.</summary>
public sealed class Score {
    public int maxChapter, maxLv;

    public bool IsBeatenBy(int chapter, int level) => chapter > maxChapter || (chapter == maxChapter && level > maxLv);
}
