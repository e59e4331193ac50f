namespace Lanternwood.Game;

/// <summary>The random extras of equipment. The number names their texts.</summary>
public enum EquipEffect {
    攻击 = 1, 地面伤害加成, 飞行伤害加成, 暴击, 暴击伤害, 近战伤害减免, 毒伤害, 冰伤害, 火伤害, 雷伤害, 暴击率, 攻速, BOSS伤害, 生命, 防御, 子弹防御, 碰撞防御,
    闪避, 移速, 获得经验加成, 获得金币加成, 反伤, BOSS减免, 爆头, 生命百分比增加, 攻击百分比增加, 免伤百分比增加, 血量恢复百分比增加, 升级时恢复百分比增加,
    闪避成功恢复生命, 临时攻击提升, 临时暴击伤害提升, 临时护盾, 击杀攻击提升, 条件暴伤提升,
}
