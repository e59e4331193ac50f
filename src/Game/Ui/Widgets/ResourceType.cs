namespace Lanternwood.Game;

/// <summary>What flies to a counter. The numbers below 100 are those of the item types.</summary>
public enum ResourceType { Coin = 101, Diamond, Energy }
