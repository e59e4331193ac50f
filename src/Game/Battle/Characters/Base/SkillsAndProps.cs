namespace Lanternwood.Game;

/// <summary>Short ways to ask what the run owns and what its table rows say; a missing row is worth 0.</summary>
public static class SkillsAndProps {
    public static bool Has(Skill_Type skill) => SkillManager.instance.IsHaveSkill(skill);
    public static float Basis(Skill_Type skill) => SkillTableInfo.Of(skill)?.basis ?? 0;
    public static int Effect(Skill_Type skill) => SkillTableInfo.Of(skill)?.effect ?? 0;
    /// <summary>Spent ones too.</summary>
    public static bool Has(Prop_Item prop) => PropManager.instance.IsHaveProp(prop);
    public static float Basis(Prop_Item prop) => PropInfo.Of(prop)?.basis ?? 0;
    public static int Effect(Prop_Item prop) => PropInfo.Of(prop)?.effect ?? 0;
}
