namespace Lanternwood.Game;

/// <summary>A chapter's expedition.</summary>
[SavedAs("DynamicMopUpChapter")]
public sealed class DynamicMopUpChapter : DynamicInfo<ChapterTableInfo> {
    public ChapterMopUpState chapterMopUpState;
    /// <summary>The hero who is away, or 0.</summary>
    public PlayerRole playerRole;
    /// <summary>False from the start of an expedition until its finds are collected.</summary>
    public bool getReward = true;

    /// <summary>Nobody is away and nothing waits.</summary>
    public void Reset(ChapterMopUpState state) {
        chapterMopUpState = state;
        playerRole = 0;
        getReward = true;
        Save();
    }
}
