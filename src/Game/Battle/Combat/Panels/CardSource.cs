namespace Lanternwood.Game;

/// <summary>Where skill cards are drawn from.</summary>
public enum CardSource { SkillOffer = 1 }
