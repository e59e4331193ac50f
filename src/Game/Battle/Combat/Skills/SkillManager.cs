namespace Lanternwood.Game;

/// <summary>The run's book of skills, and what they add up to. A new run gets a new one.</summary>
public sealed partial class SkillManager : Component {
    public static SkillManager instance { get; private set; } = null!;

    [Hidden] public int randomSkillNum = 3;
    [Hidden] public int maxCatapultWall, maxCatapultEnemy, continuousAtk, frontAtk = 1, slopeAtk, sideAtk, behindAtk, deathLightNum, swordkeeNum;
    [Hidden] public float maxHpRate = 1;
    [Hidden] public int maxHp, def, replyHp, additionalNum;
    [Hidden] public float atkCd, epUpRate;
    [Hidden] public List<float> damageRataList = [];
    [Hidden] public int damage;
    [Hidden] public float finaldamageRote, critRate, critMult, headShotRate, playerMoveSpeed, invincibleTime = 12, moneyReward = 1;
    [Hidden] public int elementSwordNum;
    [Hidden] public float tenacity, thorns, dodge, suckBlood;
    [Hidden] public int focusAtk, swordStrongDamage, skillFulJumpDamage, additionalAttackTarget;
    [Hidden] public float rangeAttackDamageScale, splitBulletDamageScale;
    [Hidden] public int bulletDamageLess, collisionDamageLess;
    /// <summary>One entry for each level, in the order taken.</summary>
    [Hidden] public List<Skill_Type> skill_TypesList = [];
    [Hidden] public Dictionary<Skill_Type, SkillData> skillTypeDataDic = [];
    /// <summary>Buffs that shots may carry, each with its chance.</summary>
    [Hidden] public Dictionary<AdditionInfo, float> additionBuffRange = [];

    // A new run's book takes over from the old one, which is on its way out.
    protected override void OnCreated() {
        instance = this;
        StaticGroup<SkillTableInfo>.ReloadFromJsonFile("table/table_skill");
    }

    public bool IsHaveSkill(Skill_Type type) => skillTypeDataDic.ContainsKey(type);
    public void AddSkill(Skill_Type skill_Type, bool isAdd, bool isSave, object? objEffct = null) { }
    public void UpdateSuckBloodRate() { }
    public void PushElenmentHammer() { }
}
