namespace Lanternwood.Game;

public enum PlayerImpressionType { Disable, NewPlayerImpression, OldPlayerImpression }
