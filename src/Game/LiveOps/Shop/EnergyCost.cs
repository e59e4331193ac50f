namespace Lanternwood.Game;

public enum EnergyCost { Diamonds = 1, Ad }
