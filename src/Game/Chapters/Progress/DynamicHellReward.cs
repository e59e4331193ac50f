namespace Lanternwood.Game;

[SavedAs("DynamicHellReward")]
public sealed class DynamicHellReward : RewardRecord;
