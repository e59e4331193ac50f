namespace Lanternwood.Game;

public enum MiniShopPage { Diamonds = 1, Coins, Stones }
