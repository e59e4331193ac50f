namespace Lanternwood.Game;

[SavedAs("DynamicReward")]
public sealed class DynamicReward : RewardRecord;
