namespace Lanternwood.Game;

/// <summary>What a purchase is for. The payment records keep the number as their function code.</summary>
public enum PackKind { Shop = 1, Hero, Diamonds, Daily, Timed, MonthCard, Activity }
