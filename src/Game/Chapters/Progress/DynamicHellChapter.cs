namespace Lanternwood.Game;

[SavedAs("DynamicHellChapter")]
public sealed class DynamicHellChapter : ChapterRecord {
    public bool isHeroPass;

    public override bool IsPassedBelow { get => isHeroPass; set => isHeroPass = value; }
}
