namespace Lanternwood.Game;

/// <summary>A candidate of a skill offer.</summary>
public sealed class EventSkillTypeUnit : WeightInfo {
    public Skill_Type skillType;
}
