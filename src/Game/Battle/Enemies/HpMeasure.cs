namespace Lanternwood.Game;

public enum HpMeasure { Current, Max }
