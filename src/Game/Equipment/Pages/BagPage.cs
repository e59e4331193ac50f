namespace Lanternwood.Game;

public enum BagPage { Equipment, Materials }
