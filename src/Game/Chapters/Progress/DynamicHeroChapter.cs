namespace Lanternwood.Game;

[SavedAs("DynamicHeroChapter")]
public sealed class DynamicHeroChapter : ChapterRecord {
    public bool isNorPass;

    public override bool IsPassedBelow { get => isNorPass; set => isNorPass = value; }
}
