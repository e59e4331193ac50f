namespace Lanternwood.Game;

/// <summary>Hands out the reward of an account level. It has no template yet.</summary>
public sealed class AdventureRewardPanel : BasePanel {
    public void Init(DynamicLevelReward reward) { }
}
