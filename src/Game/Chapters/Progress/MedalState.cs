namespace Lanternwood.Game;

public enum MedalState { New, Announced }
