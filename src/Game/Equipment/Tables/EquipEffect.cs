namespace Lanternwood.Game;

/// <summary>The random extras of equipment. The number names their texts.</summary>
public enum EquipEffect {
    攻击 = 1, // attack
    地面伤害加成, // damage to walkers
    飞行伤害加成, // damage to fliers
    暴击, // critical chance
    暴击伤害, // critical damage
    近战伤害减免, // melee resistance
    毒伤害, // poison damage
    冰伤害, // ice damage
    火伤害, // fire damage
    雷伤害, // lightning damage
    暴击率, // critical chance
    攻速, // attack speed
    BOSS伤害, // damage to bosses
    生命, // health
    防御, // defence
    子弹防御, // shot defence
    碰撞防御, // contact defence
    闪避, // dodge chance
    移速, // move speed
    获得经验加成, // experience
    获得金币加成, // coins found
    反伤, // thorns
    BOSS减免, // boss defence
    爆头, // headshot chance
    生命百分比增加, // max health
    攻击百分比增加, // total attack
    免伤百分比增加, // damage reduction
    血量恢复百分比增加, // healing
    升级时恢复百分比增加, // level-up healing
    闪避成功恢复生命, // healing on dodge
    临时攻击提升, // attack on room entry
    临时暴击伤害提升, // crit damage on entry
    临时护盾, // shield on room entry
    击杀攻击提升, // attack per kill
    条件暴伤提升, // crit damage at low health
}
