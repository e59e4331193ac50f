namespace Lanternwood.Game;

/// <summary>One of Elsa's final skills: a level of one of her four cards.</summary>
public readonly record struct CardSkill(FSMCardsStatus Card, int Level) {
    public const int Levels = 5;

    public Skill_Type Skill => Skill_Type.Elsa_FinalSkill_Fire_I + (int)Card * Levels + Level - 1;

    public static CardSkill? Of(Skill_Type skill) {
        if (skill is < Skill_Type.Elsa_FinalSkill_Fire_I or > Skill_Type.Elsa_FinalSkill_Poison_V) return null;
        int index = skill - Skill_Type.Elsa_FinalSkill_Fire_I;
        return new((FSMCardsStatus)(index / Levels), index % Levels + 1);
    }
}
