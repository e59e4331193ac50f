namespace Lanternwood.Game;

/// <summary>What the shop gives for diamonds.</summary>
public enum ShopGoods { Coins, Stones }
