namespace Lanternwood.Game;

/// <summary>One step of the chapter rewards in one mode.</summary>
public abstract class RewardRecord : DynamicInfo<ChapterRewardTable> {
    public RewardState state;
}
