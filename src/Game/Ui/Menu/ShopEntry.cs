namespace Lanternwood.Game;

/// <summary>What sent the player to the shop.</summary>
public enum ShopEntry { Diamond = 1, Coin, Energy }
