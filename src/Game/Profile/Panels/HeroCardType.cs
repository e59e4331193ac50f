namespace Lanternwood.Game;

/// <summary>Where a hero's card stands.</summary>
public enum HeroCardType { InList, Chosen }
