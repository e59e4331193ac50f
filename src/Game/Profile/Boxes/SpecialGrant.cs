namespace Lanternwood.Game;

/// <summary>Rewards that are no things: a hero, 30 days of the month card, the end of all ads.</summary>
public enum SpecialGrant { Alice = 111, Alibaba, Elsa, Bobby, MonthCard, RemoveAds }
