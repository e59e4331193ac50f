namespace Lanternwood.Game;

[SavedAs("DynamicEndlessReward")]
public sealed class DynamicEndlessReward : DynamicInfo<EndlessRewardInfo> {
    /// <summary>The heroes who have claimed this rung in this season.</summary>
    public List<PlayerRole> getPlayerList = [];
}
