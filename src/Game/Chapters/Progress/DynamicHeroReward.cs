namespace Lanternwood.Game;

[SavedAs("DynamicHeroReward")]
public sealed class DynamicHeroReward : RewardRecord;
