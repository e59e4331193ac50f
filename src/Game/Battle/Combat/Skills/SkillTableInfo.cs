namespace Lanternwood.Game;

/// <summary>
/// A row of the skill table; its id is the <see cref="Skill_Type"/>. Its <see cref="elements"/> and <see cref="atk"/> have no effect.
/// </summary>
[Table("table/table_skill")]
public sealed class SkillTableInfo : CheckedInfo {
    /// <summary>Values of <see cref="job"/> that name no hero: for all, temporary buffs, from floor events only.</summary>
    public const int AnyHero = 0, HiddenJob = 97, EventJob = 99;
    public const int NoCap = -1;

    public string skillname = "";
    /// <summary>A <see cref="PlayerRole"/>, or one of the constants above.</summary>
    public int job;
    public Skill_Type type;
    public ElementAttribute elements;
    /// <summary>Its flat amount.</summary>
    public int effect;
    /// <summary>Its rate; thousandths in the table.</summary>
    public float basis;
    public int atk;
    /// <summary>Owning one skill of a series doubles the chance of all of it.</summary>
    public int Series;
    /// <summary>One of these must be owned; 0 for none.</summary>
    public List<Skill_Type> front = [];
    /// <summary>Owning this skill keeps these out of offers.</summary>
    public List<Skill_Type> mutex = [];
    /// <summary>Highest level, by <see cref="SchemaType"/>.</summary>
    public List<int> level = [];
    /// <summary>1 where it may be offered, by <see cref="SchemaType"/>.</summary>
    public List<int> isOpen = [];
    /// <summary>The witch's price, as a share of the base health; percent in the table.</summary>
    public float value;
    /// <summary>1: unlocked for every account.</summary>
    public int defaultOpen;

    public static SkillTableInfo? Of(Skill_Type type) => StaticGroup<SkillTableInfo>.GetStaticInfoById((int)type);

    public bool IsOpenIn(SchemaType mode) => isOpen.ElementAtOrDefault((int)mode) != 0;

    protected override void Finish() {
        basis /= 1000;
        value /= 100;
        if (!Enum.IsDefined(type) || (int)type != Id) Fault($"type '{(int)type}'");
        int modes = Enum.GetValues<SchemaType>().Length;
        if (level.Count < modes || isOpen.Count < modes) Fault($"level and isOpen need {modes} entries");
    }

    protected override void LeaveOut() => isOpen = [];
}
