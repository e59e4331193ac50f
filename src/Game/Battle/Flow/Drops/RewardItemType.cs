namespace Lanternwood.Game;

/// <summary>Coin, heart, diamond, scroll, piece of equipment, reforge stone, medal.</summary>
public enum RewardItemType { 金币 = 1, 红心, 钻石, 卷轴, 宝石, 洗练石, 勋章 }
