namespace Lanternwood.Game;

public enum StrikeType { Explosion, Comet }
