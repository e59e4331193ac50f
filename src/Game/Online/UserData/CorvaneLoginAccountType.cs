namespace Lanternwood.Game;

public enum CorvaneLoginAccountType { Email = 1, Phone }
