namespace Lanternwood.Game;

[Record]
public struct SkillClip {
    [Authored] public Skill_Type skill;
    [Authored] public int clip;
}
