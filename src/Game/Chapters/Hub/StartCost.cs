namespace Lanternwood.Game;

/// <summary>What the next run is paid with.</summary>
public enum StartCost { Energy = 1, Ticket, Diamonds, Free }
