namespace Lanternwood.Game;

/// <summary>The run's book of skills, and what they add up to. A new run gets a new one.</summary>
public sealed partial class SkillManager : Component {
    public const string RedHoodExplosion = "Bullet/RedHatExplosion";

    public static SkillManager instance { get; private set; } = null!;

    /// <summary>One entry for each level, in the order taken.</summary>
    public List<Skill_Type> skill_TypesList = [];
    public Dictionary<Skill_Type, SkillData> skillTypeDataDic = [];
    /// <summary>The entries that screens list: no temporary buffs, and only the highest level of each of Elsa's cards.</summary>
    public List<Skill_Type> showSkill_List = [];
    /// <summary>Cards of a level-up.</summary>
    public int randomSkillNum = 3;

    // The hero's shots.
    public int maxCatapultWall, maxCatapultEnemy;
    public int continuousAtk, frontAtk = 1, slopeAtk, sideAtk, behindAtk;
    public int additionalAttackTarget;
    public float rangeAttackDamageScale, splitBulletDamageScale;
    /// <summary>Buffs that shots may carry, each with its chance.</summary>
    public Dictionary<AdditionInfo, float> additionBuffRange = [];
    /// <summary>The blast of the hero's plain lobs, in place of their template's.</summary>
    public Template? heroExplosion;

    // His attack.
    /// <summary>Factors on the base attack.</summary>
    public List<float> damageRataList = [];
    public int damage;
    public float finaldamageRote, critRate, critMult, headShotRate;
    /// <summary>Seconds taken off the attack interval.</summary>
    public float atkCd;
    public int beatBackRota = 1;
    public int focusAtk, swordStrongDamage, skillFulJumpDamage;
    public int elementSwordNum, swordkeeNum, deathLightNum;

    // His health.
    public float maxHpRate = 1;
    public int maxHp;
    /// <summary>The last instant heal.</summary>
    public int replyHp;
    /// <summary>Extra lives.</summary>
    public int additionalNum;
    public int def, bulletDamageLess, collisionDamageLess;
    public float tenacity, thorns, dodge, suckBlood;
    /// <summary>Seconds between the end of one invincibility and the next.</summary>
    public float invincibleTime = 12;

    public float playerMoveSpeed, epUpRate, moneyReward = 1;

    private SkillEffects effects = null!;

    private static CharacterPlayer? Player => GameManager.instance.OrNone()?.player.OrNone();

    // A new run's book takes over from the old one, which is being destroyed.
    protected override void OnCreated() {
        instance = this;
        effects = new(this);
        StaticGroup<SkillTableInfo>.Reload();
        Init();
    }

    public void Init() {
        if (Player?.playerRole == PlayerRole.LittleRedRidingHood) ChangeExplosion(RedHoodExplosion);
    }

    public void ChangeExplosion(string path) => heroExplosion = Templates.Load(path);

    public bool IsHaveSkill(Skill_Type type) => skillTypeDataDic.ContainsKey(type);
    public int LevelOf(Skill_Type type) => skillTypeDataDic.GetValueOrDefault(type)?.skillLevel ?? 0;

    /// <summary>Grants a level, or takes one away with all that it gave.</summary>
    /// <param name="isSave">False while a saved run is restored: no banner, no effect, no saving.</param>
    /// <param name="objEffct">The amount of a temporary buff, from <see cref="GetTempSkillRangeValue"/>.</param>
    public void AddSkill(Skill_Type skill_Type, bool isAdd, bool isSave, object? objEffct = null) {
        if (SkillTableInfo.Of(skill_Type) is not { } row) {
            Log.Error($"{StaticGroup<SkillTableInfo>.Path} has no row {(int)skill_Type}; the skill is left out");
            return;
        }
        if (!isAdd && !IsHaveSkill(skill_Type)) return;
        bool isListed = row.job != SkillTableInfo.HiddenJob;
        if (isAdd && isSave && isListed) MainGamePanel.instance?.ShowChooseSkillText(CardKind.Skill.Name(row.Id), CardKind.Skill.Description(row.Id));
        if (!isAdd) LowerLevel(skill_Type);
        else if (skill_Type != Skill_Type.REPLY_HP) RaiseLevel(skill_Type, isListed);
        if (Player is { } hero) {
            if (isSave) PlayPickEffect(skill_Type, isAdd, hero);
            effects.Apply(new(skill_Type, row, isAdd, isSave ? objEffct : SavedAmount(skill_Type)), hero);
        }
        if (isSave) BattleDataManager.instance.Save();
    }

    private void RaiseLevel(Skill_Type skill, bool isListed) {
        skill_TypesList.Add(skill);
        if (isListed) showSkill_List.Add(skill);
        skillTypeDataDic.TryAdd(skill, new() { skill_Type = skill });
        skillTypeDataDic[skill].skillLevel++;
    }

    private void LowerLevel(Skill_Type skill) {
        skill_TypesList.Remove(skill);
        showSkill_List.Remove(skill);
        skillTypeDataDic[skill].skillLevel--;
        if (LevelOf(skill) == 0) skillTypeDataDic.Remove(skill);
    }

    private static void PlayPickEffect(Skill_Type skill, bool isAdd, CharacterPlayer hero) {
        // Their effects belong to the moments when they act.
        if (skill is Skill_Type.INVINCIBLE or Skill_Type.DEATH_BOMB or Skill_Type.BEAT_BACK or Skill_Type.REPLY_HP or Skill_Type.FIRE_ARROW
            or Skill_Type.BeAtkMoveSpeedUp) return;
        if (ParticleManager.PlayParticle_Skill(skill) is null && isAdd) ParticleManager.PlayParticleBySelf("fx_role_skill", hero.Node);
    }

    /// <summary>Takes the level before one of Elsa's card skills off the screens.</summary>
    public void RemoveLastLevelSkill(Skill_Type type) => showSkill_List.Remove(type - 1);

    /// <summary>Takes away so many random levels and returns their skills; none if the book holds fewer.</summary>
    public List<Skill_Type>? RandomRemoveSkill(int num) {
        if (skill_TypesList.Count < num) return null;
        var lost = new List<Skill_Type>();
        for (int i = 0; i < num; i++) {
            lost.Add(ExTools.Random(skill_TypesList));
            AddSkill(lost[i], isAdd: false, isSave: true);
        }
        return lost;
    }

    /// <summary>Life steal grows by a tenth of its rate with every tenth of health that is lost.</summary>
    public void UpdateSuckBloodRate() {
        if (Player is not { } hero) return;
        suckBlood = 0;
        if (IsHaveSkill(Skill_Type.SUCK_BLOOD)) {
            int percent = (int)((float)hero.currentHp / hero.maxHp * 100);
            suckBlood = ((100 - percent) / 10 * 10 + 10) / 100f * SkillsAndProps.Basis(Skill_Type.SUCK_BLOOD);
        }
        hero.UpdateSuckBlood();
    }

    /// <summary>
    /// Walls and water let the hero through while a skill or a prop says so. They close again in the next room: he may stand in a
    /// pond or on an island when he loses it.
    /// </summary>
    public void UpdatePassage(bool isNewRoom = false) {
        var props = PropManager.instance;
        Update(BattleLayers.Brrier, IsHaveSkill(Skill_Type.THROUGH_WALL) || props.IsHaveProp(Prop_Item.穿墙小));
        Update(BattleLayers.Water, IsHaveSkill(Skill_Type.WATER_FLOAT) || props.IsHaveProp(Prop_Item.水上漂小));

        void Update(int obstacles, bool isOpen) {
            if (isOpen || isNewRoom) Layers.SetMeet(BattleLayers.Player, obstacles, !isOpen);
        }
    }

    public void ShowSkillTextImg(Skill_Type type, Image image, Text text) {
        image.Picture = CardKind.Skill.Icon((int)type);
        text.Value = CardKind.Skill.Name((int)type);
    }

}
