namespace Lanternwood.Game;

/// <summary>The run's book of skills, and what they add up to. A new run gets a new one.</summary>
public sealed partial class SkillManager : Component {
    public static SkillManager instance { get; private set; } = null!;

    public int randomSkillNum = 3;
    public int maxCatapultWall, maxCatapultEnemy, continuousAtk, frontAtk = 1, slopeAtk, sideAtk, behindAtk, deathLightNum, swordkeeNum;
    public float maxHpRate = 1;
    public int maxHp, def, replyHp, additionalNum;
    public float atkCd, epUpRate;
    public List<float> damageRataList = [];
    public int damage;
    public float finaldamageRote, critRate, critMult, headShotRate, playerMoveSpeed, invincibleTime = 12, moneyReward = 1;
    public int elementSwordNum;
    public float tenacity, thorns, dodge, suckBlood;
    public int focusAtk, swordStrongDamage, skillFulJumpDamage, additionalAttackTarget;
    public float rangeAttackDamageScale, splitBulletDamageScale;
    public int bulletDamageLess, collisionDamageLess;
    /// <summary>One entry for each level, in the order taken.</summary>
    public List<Skill_Type> skill_TypesList = [];
    public Dictionary<Skill_Type, SkillData> skillTypeDataDic = [];
    /// <summary>Buffs that shots may carry, each with its chance.</summary>
    public Dictionary<AdditionInfo, float> additionBuffRange = [];

    // A new run's book takes over from the old one, which is on its way out.
    protected override void OnCreated() {
        instance = this;
        StaticGroup<SkillTableInfo>.ReloadFromJsonFile("table/table_skill");
    }

    public bool IsHaveSkill(Skill_Type type) => skillTypeDataDic.ContainsKey(type);
    public void AddSkill(Skill_Type skill_Type, bool isAdd, bool isSave, object? objEffct = null) { }
    public void OpenSkill(Skill_Type type) { }
    public bool HaveNewSkill(PlayerRole playerRole) => false;
    public void UpdateSuckBloodRate() { }
    public void PushElenmentHammer() { }
}
