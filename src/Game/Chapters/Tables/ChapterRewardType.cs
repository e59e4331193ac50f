namespace Lanternwood.Game;

public enum ChapterRewardType { Coins = 1, Diamonds, Tickets, Energy, Stones, WeaponScrolls, RingScrolls, ArmourScrolls, ShoeScrolls }
