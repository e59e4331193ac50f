namespace Lanternwood.Game;

/// <summary>How a bullet looks while the run owns a skill; the colours are its trail's.</summary>
[Record]
public sealed class SkillMaterial {
    public Skill_Type skill;
    public Material material = new();
    public Color startColor = Color.White, endColor = Color.Clear;
}
