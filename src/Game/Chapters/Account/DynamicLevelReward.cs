namespace Lanternwood.Game;

/// <summary>The reward of one account level.</summary>
[SavedAs("DynamicLevelReward")]
public sealed class DynamicLevelReward : DynamicInfo<UserDataInfo> {
    public RewardState state;
}
