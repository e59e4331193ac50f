namespace Lanternwood.Game;

/// <summary>Where a piece of equipment is worn: weapon, ring, armour, boots, amulet, trousers.</summary>
public enum EquipPart { 攻击部位1 = 1, 攻击部位2, 防御部位1, 防御部位2, 攻击部位3, 防御部位3 }
