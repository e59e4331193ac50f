namespace Lanternwood.Game;

public enum FSMStatus { Idle, Move, BeAtk }
