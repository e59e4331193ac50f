namespace Lanternwood.Game;

[Record]
public struct SkillClip {
    public Skill_Type skill;
    public int clip;
}
