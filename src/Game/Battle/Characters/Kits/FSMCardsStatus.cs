namespace Lanternwood.Game;

public enum FSMCardsStatus { Fire, Ice, Thunder, Poison }
