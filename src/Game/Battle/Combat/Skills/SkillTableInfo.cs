namespace Lanternwood.Game;

/// <summary>A row of the skill table; its id is the <see cref="Skill_Type"/>.</summary>
public sealed class SkillTableInfo : StaticInfo {
    public string skillname = "";
    /// <summary>0 every hero, 1 to 5 one hero, 97 hidden buffs, 99 only from floor events.</summary>
    public int job;
    public Skill_Type type;
    public ElementAttribute elements;
    public int effect;
    public float basis;
    public int atk, Series;
    /// <summary>One of these must be owned; 0 for none.</summary>
    public List<Skill_Type> front = [];
    public List<Skill_Type> mutex = [];
    /// <summary>Highest level by <see cref="SchemaType"/>; -1 for none.</summary>
    public List<int> level = [];
    public List<int> isOpen = [];
    public float value;
    public int defaultOpen;

    public static SkillTableInfo? Of(Skill_Type type) => StaticGroup<SkillTableInfo>.GetStaticInfoById((int)type);

    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (progressInfo.IsFinished) {
            basis /= 1000;
            value /= 100;
        }
        return false;
    }
}
