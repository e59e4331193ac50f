namespace Lanternwood.Game;

public enum MailReward { None, Coins, Diamonds, Stones, Equipment }
