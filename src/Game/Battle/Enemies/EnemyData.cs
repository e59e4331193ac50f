namespace Lanternwood.Game;

/// <summary>A row of the enemy table.</summary>
public sealed class EnemyData : StaticInfo {
    public const int Boss = 3;

    /// <summary>3 is a boss.</summary>
    public int type;
    /// <summary>Number of the template and of the sound of its shots.</summary>
    public int model;
    public float size;
    public int bosshp, hiteffect, atk, hp;
    public float endlessAtk, endlessHp;
    public EnemyMove_Type moveType;
    public int speed;
    public float atkInterval;
    public HitType behit;
    /// <summary>1, id, n: splits into n when it dies. 2, id, n: may call n.</summary>
    public List<int> eventInfo = [];
    public List<float> ai = [];
    public List<int> skillRate = [], combo = [], skillID = [];
    public List<float> actTime = [], skillCD = [], damagaScales = [];
    public float deathSkillDamageScale;
    public List<int> comboFristSkills = [], specialCall = [];
}
