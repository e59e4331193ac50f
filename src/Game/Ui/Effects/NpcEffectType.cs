namespace Lanternwood.Game;

/// <summary>Effects on fighters.</summary>
public enum NpcEffectType {
    Split, Summon, Poison, Fire, Ice, Lighting, Locked, DeathBoom, DeathIce, Death, MonsterDizz, MonsterFreeze, MonsterChaos, MonsterMuddy,
    TempSpeedUp, Fuhuo, AttackUp, Invincible, OnceInvincible, ThornsUp, ShieldOnEnter, Disarm, BobbyHit,
}
