namespace Lanternwood.Game;

/// <summary>Of a chapter's reward step or an account level's reward.</summary>
public enum RewardState { Ahead, Claimed, Claimable }
