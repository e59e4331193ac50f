namespace Lanternwood.Game;

[SavedAs("DynamicChapter")]
public sealed class DynamicChapter : ChapterRecord {
    /// <summary>There is no easier mode.</summary>
    public override bool IsPassedBelow { get => true; set { } }
}
