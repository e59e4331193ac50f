namespace Lanternwood.Game;

public enum StateChangeType { Enter, Exit }
