namespace Lanternwood.Game;

public enum EndlessGiftType { None, Coins, Diamonds, Box, Item, Equipment }
