namespace Lanternwood.Game;

/// <summary>A level of a skill that is gained or lost.</summary>
/// <param name="Amount">What was rolled for a temporary buff.</param>
public readonly record struct SkillChange(Skill_Type Skill, SkillTableInfo Row, bool IsAdd, object? Amount) {
    public int Sign => IsAdd ? 1 : -1;
    /// <summary>The row's rate, negative for a loss.</summary>
    public float Basis => Sign * Row.basis;
    /// <summary>The row's flat amount, negative for a loss.</summary>
    public int Effect => Sign * Row.effect;
}
