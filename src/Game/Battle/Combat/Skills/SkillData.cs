namespace Lanternwood.Game;

/// <summary>A skill that the run owns.</summary>
public sealed class SkillData {
    public Skill_Type skill_Type;
    public int skillLevel;
    /// <summary>What a buff gave so far when it was taken several times.</summary>
    public int effect;
    public float effectBaise;
}
