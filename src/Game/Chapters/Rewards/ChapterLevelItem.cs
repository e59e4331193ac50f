namespace Lanternwood.Game;

/// <summary>The label of a reward step.</summary>
public sealed class ChapterLevelItem : Component {
    [Authored] public Text chapterNum = null!, levelNum = null!;
    /// <summary>Shown once the step is claimed.</summary>
    [Authored] public Node stamp = null!;

    public void Init(int chapter, int level) {
        chapterNum.Value = $"{chapter}";
        levelNum.Value = $"{level}";
    }
}
