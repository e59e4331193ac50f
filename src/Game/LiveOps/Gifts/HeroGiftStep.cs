namespace Lanternwood.Game;

/// <summary>A hero is shown on one day and given on a later one.</summary>
public enum HeroGiftStep { Look, Claim }
