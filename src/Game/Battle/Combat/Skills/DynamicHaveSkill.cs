namespace Lanternwood.Game;

/// <summary>What the account knows of a skill.</summary>
[SavedAs("DynamicHaveSkill")]
public sealed class DynamicHaveSkill : DynamicInfo<SkillTableInfo> {
    /// <summary>1: it may be offered.</summary>
    public int isOpen;
    /// <summary>1: the player has seen that it is unlocked.</summary>
    public int isSee;
}
