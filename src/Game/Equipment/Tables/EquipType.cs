namespace Lanternwood.Game;

/// <summary>What a piece of equipment raises: anything, attack, damage to fliers, damage to walkers, health, shot defence, contact defence.</summary>
public enum EquipType { 通用, 攻击, 飞行单位加成, 地面单位加成, 生命, 子弹防御, 碰撞防御 }
