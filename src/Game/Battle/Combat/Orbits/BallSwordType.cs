namespace Lanternwood.Game;

public enum BallSwordType { Circling = 1, Flying }
