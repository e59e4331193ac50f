namespace Lanternwood.Game;

/// <summary>The pages of the hero screen.</summary>
public enum HeroPage { Equipment = 1, Skills, Attributes }
