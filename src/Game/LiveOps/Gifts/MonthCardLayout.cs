namespace Lanternwood.Game;

/// <summary>The card is for sale, is running, or has ten days or fewer left.</summary>
public enum MonthCardLayout { ByDaysLeft = -1, ForSale, Running, Ending }
