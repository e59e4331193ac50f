namespace Lanternwood.Game;

public enum CorvaneLoginChannelType { Google = 1, Facebook }
