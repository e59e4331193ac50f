namespace Lanternwood.Game;

/// <summary>How a bullet looks while the run owns a skill; the colours are its trail's.</summary>
[Record]
public sealed class SkillMaterial {
    [Authored] public Skill_Type skill;
    [Authored] public Material material = new();
    [Authored] public Color startColor = Color.White, endColor = Color.Clear;
}
