using Lanternwood.Bot;
using static Lanternwood.Game.EquipEffect;

namespace Lanternwood.Game.Tests;

public sealed class HeroFiguresTests : EquipmentWorld {
    private static readonly Dictionary<EquipEffect, Func<CharacterPlayer, float>> raisedBy = new() {
        [攻击] = static hero => hero.damageValueInfo.finalValue,
        [攻击百分比增加] = static hero => hero.damageValueInfo.finalValue,
        [地面伤害加成] = static hero => hero.atkBonus_ground.finalValue,
        [飞行伤害加成] = static hero => hero.atkBonus_fly.finalValue,
        [BOSS伤害] = static hero => hero.atkBonus_boss,
        [暴击] = static hero => hero.critRate.finalValue,
        [暴击伤害] = static hero => hero.critMult,
        [爆头] = static hero => hero.headShotRate,
        [攻速] = static hero => -hero.atkCd,
        [毒伤害] = static hero => hero.posion_addition,
        [冰伤害] = static hero => hero.ice_addition,
        [火伤害] = static hero => hero.fire_addition,
        [雷伤害] = static hero => hero.thunder_addition,
        [生命] = static hero => hero.maxHp,
        [生命百分比增加] = static hero => hero.maxHp,
        [防御] = static hero => hero.def,
        [子弹防御] = static hero => hero.def_bullet,
        [碰撞防御] = static hero => hero.def_collision,
        [BOSS减免] = static hero => hero.tenacity_boss,
        [免伤百分比增加] = static hero => hero.tenacity,
        [闪避] = static hero => hero.dodge,
        [反伤] = static hero => hero.thorns.finalValue,
        [移速] = static hero => hero.speed,
        [获得经验加成] = static hero => hero.exp_addition,
        [获得金币加成] = static hero => hero.coin_addition,
        [升级时恢复百分比增加] = static hero => hero.levelUpReplyHp,
        [闪避成功恢复生命] = static hero => hero.replyHpOnDodged,
        [临时攻击提升] = static hero => hero.atkValueUpOnEnter,
        [临时暴击伤害提升] = static hero => hero.critMuitUpOnEnter,
        [临时护盾] = static hero => hero.addShieldOnEnter,
        [击杀攻击提升] = static hero => hero.atkValueUpOnKill,
        [条件暴伤提升] = static hero => hero.critDamageUpWhenLowHp,
    };

    [Fact]
    public void Every_entry_that_can_be_rolled_raises_its_figure_and_outlasts_a_refresh() {
        Gear.Give(41, worn: true);
        Enter(Stage.Run);
        var (hero, sword) = (GameManager.instance.player, Assert.Single(Pieces));
        Profile.TalentCurLevel.Value.m_curLevelNum[TalentType.Resume] = 100;
        Assert.All(StaticGroup<EntryInfo>.Infos.Values.Select(static row => row.type).Distinct(),
            effect => Assert.True(FigureWith(effect, Entry(effect, flat: 10, rate: 0.1f)) > FigureWith(effect)));

        float FigureWith(EquipEffect effect, params EntryData[] entries) {
            sword.effect = [.. entries];
            hero.UpdatePlayerInfo();
            hero.UpdateAllStats();
            hero.UpdateMoveSpeed();
            return raisedBy[effect](hero);
        }
    }

    [Fact]
    public void Percent_entries_raise_talents_and_equipment_but_not_growth() {
        Gear.Give(4, worn: true).effect = [Entry(生命百分比增加, rate: 0.5f), Entry(攻击百分比增加, rate: 0.5f)];
        Assert.Single(Pieces).Save();
        Enter(Stage.Run);
        var hero = GameManager.instance.player;
        var row = hero.GetRoleData();
        (row.hp, row.atk, row.hpUp, row.atkUp, row.defUp, row.job) = (700, 60, 20, 3, 1, [1, 2, 1, 1, 1, 1, 1]);
        row.hp -= Assert.Single(Pieces).attributeValue;
        var talents = Profile.TalentCurLevel.Value.m_curLevelNum;
        (talents[TalentType.HP], talents[TalentType.ATK], talents[TalentType.DEF]) = (100, 10, 7);
        RoleAttributeUpManager.instance.AddRoleGrowUpLv(hero.playerRole, 5);
        hero.UpdatePlayerInfo();
        Assert.Equal((1200 + 100, 120 + 15, 7 + 5), (hero.maxHp, hero.damageValueInfo.finalValue, hero.def));
    }
}
