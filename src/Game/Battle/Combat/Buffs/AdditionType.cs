namespace Lanternwood.Game;

/// <summary>Buffs of fighters, and from 101 on the curses that a run lays on its enemies.</summary>
public enum AdditionType {
    None, Resistance, Vertigo, Chaos, Freeze, Muddy, Drag, Comet, RangeThunder, Diffuse, IceShield, IceThorns, SpeedUp, IceSpeedDown,
    AttackUp, CritUp, Invincible, OnceInvincible, ThornsUp, UnitInvincible, Fire, Poison, Breaking, AtkValueUp, CritMuitUp, Disarm,
    BobbyShield, Absorb,
    生命提高 = 101, // more health
    攻击加强, // stronger attacks
    免疫击晕, // not stunned
    免疫爆头, // no instant kill
    开场无敌, // invincible at first
    无法暴击, // the hero's critical hits do less
    数量增加, // more of them
    免疫火, // immune to fire
    免疫冰, // immune to ice
    免疫雷, // immune to lightning
    免疫毒, // immune to poison
    快速子弹, // faster shots
    狂暴, // rage
    顽强, // tough
    复生, // comes back to life
    无法闪避, // the hero cannot dodge
    攻速降低, // the hero attacks slower
    致盲, // the hero misses
}
