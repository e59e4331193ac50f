namespace Lanternwood.Game;

public enum EnemyMove_Type { Fly = 1, Ground }
