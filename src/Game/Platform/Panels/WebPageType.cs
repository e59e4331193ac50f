namespace Lanternwood.Game;

public enum WebPageType { Plain = 0, ThisPeriod = 1, LastPeriod = 3 }
