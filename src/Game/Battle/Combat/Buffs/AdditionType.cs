namespace Lanternwood.Game;

/// <summary>Buffs of fighters, and from 101 on the curses that a run lays on its enemies.</summary>
public enum AdditionType {
    None, Resistance, Vertigo, Chaos, Freeze, Muddy, Drag, Comet, RangeThunder, Diffuse, IceShield, IceThorns, SpeedUp, IceSpeedDown,
    AttackUp, CritUp, Invincible, OnceInvincible, ThornsUp, UnitInvincible, Fire, Poison, Breaking, AtkValueUp, CritMuitUp, Disarm,
    BobbyShield, Absorb,
    生命提高 = 101, 攻击加强, 免疫击晕, 免疫爆头, 开场无敌, 无法暴击, 数量增加, 免疫火, 免疫冰, 免疫雷, 免疫毒, 快速子弹, 狂暴, 顽强, 复生,
    无法闪避, 攻速降低, 致盲,
}
