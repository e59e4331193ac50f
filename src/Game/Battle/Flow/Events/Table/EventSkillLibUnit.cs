namespace Lanternwood.Game;

public sealed class EventSkillLibUnit : WeightInfo {
    [Ordinal(0)] public Skill_Type skillType;
}
