namespace Lanternwood.Game;

/// <summary>The player's progress in one chapter of one mode.</summary>
public abstract class ChapterRecord : DynamicInfo<ChapterTableInfo> {
    public ChapterState state;
    /// <summary>At most one for each hero.</summary>
    public List<MedalData> medalItems = [];

    /// <summary>The same chapter is passed in the next easier mode.</summary>
    public abstract bool IsPassedBelow { get; set; }

    public bool CanStart => StaticInfo.isOpen == 1 && (state == ChapterState.Passed || (state == ChapterState.Open && IsPassedBelow));

    public void SetState(ChapterState to) {
        state = to;
        Save();
    }
}
