namespace Lanternwood.Game;

public enum BlastSound { Bang = 1, Thump, Silent }
