namespace Lanternwood.Game;

public enum SpinAxis { Up = 1, Forward }
