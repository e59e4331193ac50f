using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// The hero's figures: put together once a run from all that the player owns, then worked out anew whenever skills, props,
// buffs or health change.
partial class CharacterPlayer {
    private const float BasicDodge = 0.05f;
    private const float MostDodge = 0.7f;
    private const float BasicCritMult = 2;
    private const float FocusLoss = 0.1f;
    private const float FullCircleDelay = 0.2f;

    private static SkillManager Skills => SkillManager.instance;
    private static PropManager Props => PropManager.instance;

    private static bool Holds(Prop_Item prop) => Props.IsHaveEnoughProp(prop);
    private static bool Cursed(AdditionType curse) => LevelManager.instance.enemyBuffsList.Contains(curse);
    private static float CurseBasis(AdditionType curse) => BuffInfo.Of(curse)?.basis ?? 1;

    /// <summary>Share of health that is there.</summary>
    private float Health => maxHp > 0 ? (float)currentHp / maxHp : 1;

    private int AffixValue(EquipEffect entry) => entryDic.GetValueOrDefault(entry).effect_i;
    private float AffixRate(EquipEffect entry) => entryDic.GetValueOrDefault(entry).effect_f;

    /// <summary>What the talents of a kind give this hero.</summary>
    private float FromTalents(TalentType type) => roleDataInfo.TalentBonus(type) * isChallengeValue;

    private int FromGrowth(RoleUpAttribute attribute) =>
        RoleAttributeUpManager.instance.GetRoleUpAttributeNum(playerRole)[attribute] * isChallengeValue;

    public RoleDataInfo GetRoleData() => roleDataInfo;

    public void PlayerInit() {
        swords = Node.Find("SkillParent/SwordParent");
        hpPrb = Templates.Load("Prefab/PlayerHP");
        Init();
        lastLevel = 1;
        UpdatePlayerInfo();
        MainGamePanel.instance?.InitEpLevel(levelEp, currentLevel, currentCoin);
        currentHp = maxHp;
        againstDeath = true;
        SetHp(currentHp);
        currentLevel = 1;
        canChangeStatus = true;
        currentEp = 0;
        isDead = false;
        suckBlood = 0;
        curPlayClip = 0;
        powerStorageTime = -1;
        skillDamageMult = 1;
        atkDamageMult = 1;
        bulletLayer = BattleLayers.BulletPlayer;
        kit.Init(this);
    }

    public void UpdatePlayerInfo() {
        var worn = EquipManager.instance.GetUserEquipEffect();
        entryDic = EquipManager.instance.GetUserEquipEntry();
        isChallengeValue = UserDataManager.instance.CurSchemaIsChallenge.Value ? 0 : 1;
        if (isChallengeValue == 0) {
            worn.Clear();
            entryDic.Clear();
        }
        userData = UserDataManager.instance.GetBaseProperty();
        roleDataInfo = RoleDataInfo.Of(playerRole) ?? throw new InvalidDataException($"the hero table has no row for {playerRole}");
        injuredCd = roleDataInfo.injuryInterval;
        maxAtkCd = roleDataInfo.atkSpeedLimit;
        if (!LevelManager.instance.IsEndless) {
            coin_addition = 1 + AffixRate(EquipEffect.获得金币加成);
            exp_addition = 1 + AffixRate(EquipEffect.获得经验加成);
        }
        tenacity_boss = AffixValue(EquipEffect.BOSS减免);

        baseMaxHp = roleDataInfo.hp + (int)FromTalents(TalentType.HP) + FromEquipment(EquipType.生命) + AffixValue(EquipEffect.生命);
        baseMaxHp += Space.Round(AffixRate(EquipEffect.生命百分比增加) * baseMaxHp) + FromGrowth(RoleUpAttribute.生命);
        def = BasicDefence();
        def_bullet = FromEquipment(EquipType.子弹防御) + AffixValue(EquipEffect.子弹防御);
        def_collision = FromEquipment(EquipType.碰撞防御) + AffixValue(EquipEffect.碰撞防御);
        ref int attack = ref damageValueInfo.baseValue;
        attack = (int)roleDataInfo.atk + (int)FromTalents(TalentType.ATK) + FromEquipment(EquipType.攻击) + AffixValue(EquipEffect.攻击);
        attack += Space.Round(AffixRate(EquipEffect.攻击百分比增加) * attack) + FromGrowth(RoleUpAttribute.攻击);
        if (isChallengeValue == 0) TakeChallengeStrength();

        atkBonus_ground.baseValue = FromEquipment(EquipType.地面单位加成) + AffixValue(EquipEffect.地面伤害加成);
        atkBonus_fly.baseValue = FromEquipment(EquipType.飞行单位加成) + AffixValue(EquipEffect.飞行伤害加成);
        atkBonus_boss = 1 + AffixRate(EquipEffect.BOSS伤害);
        posion_addition = 1 + AffixRate(EquipEffect.毒伤害);
        fire_addition = 1 + AffixRate(EquipEffect.火伤害);
        thunder_addition = 1 + AffixRate(EquipEffect.雷伤害);
        ice_addition = 1 + AffixRate(EquipEffect.冰伤害);
        critRate.baseValue = roleDataInfo.crit + AffixRate(EquipEffect.暴击);
        critRate.Reset();
        critMult = BasicCritMult + AffixRate(EquipEffect.暴击伤害);
        atkCd = BasicAttackInterval();
        speed = roleDataInfo.speed * (1 + AffixRate(EquipEffect.移速));
        dodge = BasicDodge + AffixRate(EquipEffect.闪避);
        goodHeartReplyHp = 1 + AffixRate(EquipEffect.生命百分比增加);
        UpdateThorns();
        headShotRate = AffixRate(EquipEffect.爆头);
        levelUpReplyHp = (int)(FromTalents(TalentType.Resume) * (1 + AffixRate(EquipEffect.升级时恢复百分比增加)));
        atkValueUpOnEnter = AffixValue(EquipEffect.临时攻击提升);
        replyHpOnDodged = AffixRate(EquipEffect.闪避成功恢复生命);
        critMuitUpOnEnter = AffixRate(EquipEffect.临时暴击伤害提升);
        addShieldOnEnter = AffixRate(EquipEffect.临时护盾);
        atkValueUpOnKill = AffixValue(EquipEffect.击杀攻击提升);
        critDamageUpWhenLowHp = AffixRate(EquipEffect.条件暴伤提升);

        maxHp = baseMaxHp;
        currentHp = baseMaxHp;
        UpdateMaxHp();
        levelEp = userData.player;
        beatBack = roleDataInfo.Repulse;
        UpdateTenacity();
        UpdateCharacterDamage();

        int FromEquipment(EquipType type) => worn.GetValueOrDefault(type).effect_i;
    }

    /// <summary>In a challenge the chapter says how strong the hero is.</summary>
    private void TakeChallengeStrength() {
        var game = GameManager.instance;
        if (StaticGroup<ChapterTableInfo>.GetStaticInfoById(game.selectChapter) is not { } chapter) return;
        int mode = (int)game.selectSchemaType;
        baseMaxHp = (int)(roleDataInfo.challenge[1] * chapter.heroHp[mode]);
        damageValueInfo.baseValue = (int)(roleDataInfo.challenge[0] * chapter.heroAtk[mode]);
    }

    /// <summary>A higher maximum also heals by the difference.</summary>
    public override void UpdateMaxHp() {
        int before = maxHp;
        maxHp = Math.Max(Space.Round(Skills.maxHpRate * baseMaxHp) + Props.maxHp + Skills.maxHp + EventManager.maxHp, 1);
        if (maxHp > before) ReplyHp(maxHp - before, isAttackHp: true);
        base.UpdateMaxHp();
    }

    private int BasicDefence() => (int)FromTalents(TalentType.DEF) + AffixValue(EquipEffect.防御) + FromGrowth(RoleUpAttribute.防御);
    private float BasicAttackInterval() => roleDataInfo.atkInterval - FromTalents(TalentType.ASPD) / 1000 - AffixRate(EquipEffect.攻速);

    /// <summary>After a skill or a prop came or went.</summary>
    public void UpdateAllStats() {
        UpdateMaxHp();
        UpdateDef();
        UpdateDodge();
        UpdateThorns();
        UpdateHeadShotRate();
        UpdateCharacterElementBonus();
        UpdateCharacterDamage();
        Skills.UpdateSuckBloodRate();
    }

    public void UpdateDef() => def = BasicDefence() + Skills.def;

    public override void UpdateCritRate() {
        critRate.baseValue = roleDataInfo.crit + Skills.critRate + Props.critRate + AffixRate(EquipEffect.暴击);
        if (Has(Skill_Type.RAGE)) critRate.baseValue += (1 - Health) * Basis(Skill_Type.RAGE);
        UpdateCritMult();
        base.UpdateCritRate();
    }

    public void UpdateCritMult() {
        critMult = GetRateByKey("CritMuit") + Skills.critMult + BasicCritMult + Props.critMult + AffixRate(EquipEffect.暴击伤害);
        if (currentHp < Space.Round(maxHp * 0.5f)) critMult += critDamageUpWhenLowHp;
        if (Cursed(AdditionType.无法暴击)) critMult *= CurseBasis(AdditionType.无法暴击);
    }

    public void UpdateHeadShotRate() => headShotRate = Skills.headShotRate + AffixRate(EquipEffect.爆头);
    public void UpdateDodge() => dodge = MathF.Min(Skills.dodge + BasicDodge + Props.dodge + AffixRate(EquipEffect.闪避), MostDodge);

    public override void UpdateThorns() {
        thorns.baseValue = Skills.thorns + Props.thorns + AffixRate(EquipEffect.反伤);
        base.UpdateThorns();
    }

    public void UpdateSuckBlood() => suckBlood = Skills.suckBlood;

    public void UpdateTenacity() {
        tenacity = roleDataInfo.damagerelief + Skills.tenacity + Props.tenacity + AffixRate(EquipEffect.免伤百分比增加);
        if (Has(Skill_Type.Tenacious)) tenacity += (1 - Health) * Basis(Skill_Type.Tenacious);
    }

    public void UpdateCharacterElementBonus() {
        float all = 1 + kit.ElementBonus;
        fire_addition = all + AffixRate(EquipEffect.火伤害);
        ice_addition = all + AffixRate(EquipEffect.冰伤害);
        posion_addition = all + AffixRate(EquipEffect.毒伤害);
        thunder_addition = all + AffixRate(EquipEffect.雷伤害);
    }

    public override void UpdateMoveSpeed() {
        float own = roleDataInfo.speed * (1 + AffixRate(EquipEffect.移速)) + Skills.playerMoveSpeed + Props.playerMoveSpeed + tempSpeed;
        speed = tempSpeedScale * (own + kit.SpeedBonus);
    }

    public void UpdateAtkCd() {
        atkCd = BasicAttackInterval() - Skills.atkCd - Props.atkCd;
        if (Has(Skill_Type.FOCUS_SHOOT) && !isWalk) atkCd -= FocusLoss * focusShootCount;
        if (Has(Skill_Type.ATK_360)) atkCd += FullCircleDelay;
        atkCd -= kit.AttackIntervalCut;
        if (atkCd <= maxAtkCd || Has(Skill_Type.EXCEED_SPEED)) atkCd = maxAtkCd;
        if (Cursed(AdditionType.攻速降低)) atkCd *= CurseBasis(AdditionType.攻速降低);
    }

    public override void UpdateCharacterDamage() {
        float skills = 1;
        float anger = Has(Skill_Type.ANGER) ? 2 - Health : 1;
        foreach (float factor in Skills.damageRataList) skills *= factor;
        anger += kit.AttackBonus;
        ref int attack = ref damageValueInfo.finalValue;
        ref int ground = ref atkBonus_ground.finalValue;
        ref int fly = ref atkBonus_fly.finalValue;
        attack = Space.Round(anger * (skills * damageValueInfo.baseValue) + Skills.damage + Props.damage);
        ground = Space.Round(anger * (skills * atkBonus_ground.baseValue));
        fly = Space.Round(anger * (skills * atkBonus_fly.baseValue));
        attack += GetValueByKey("AtkValueUp") + curLevelKillNum * atkValueUpOnKill;
        UpdateAtkCd();
        UpdateCritRate();
        UpdateTenacity();
        if (Has(Skill_Type.FOCUS_SHOOT)) ApplyFocusShoot();
        if (Has(Skill_Type.Retreat)) attack += Space.Round(Basis(Skill_Type.Retreat) * def);
        if (Holds(Prop_Item.魔镜)) {
            if (Health > 0.5f) attack += Effect(Prop_Item.魔镜);
            else if (Health < 0.5f) attack = Math.Max(attack - Effect(Prop_Item.魔镜), 0);
        }
        UpdateFinalDamage();
    }

    /// <summary>The longer he stands and shoots, the faster and the weaker, down to a least share.</summary>
    private void ApplyFocusShoot() {
        if (isWalk) {
            focusShootCount = 0;
            return;
        }
        float least = Basis(Skill_Type.FOCUS_SHOOT);
        float now = 1 - FocusLoss * focusShootCount;
        int attack = damageValueInfo.finalValue;
        ScaleAttack(Space.Round(least * attack) >= Space.Round(now * attack) ? least : now);
        focusShootCount++;
    }

    public void UpdateFinalDamage() {
        ScaleAttack(1 + GetRateByKey("Damage") + Props.finaldamageRote + Skills.finaldamageRote);
        if (Has(Skill_Type.EXCEED_SPEED)) ScaleAttack(Basis(Skill_Type.EXCEED_SPEED));
        if (Holds(Prop_Item.疯狂面具)) ScaleAttack(Basis(Prop_Item.疯狂面具));
    }

    private void ScaleAttack(float factor) {
        damageValueInfo.finalValue = Space.Round(factor * damageValueInfo.finalValue);
        atkBonus_ground.finalValue = Space.Round(factor * atkBonus_ground.finalValue);
        atkBonus_fly.finalValue = Space.Round(factor * atkBonus_fly.finalValue);
    }
}
