namespace Lanternwood.Game;

public readonly record struct EndlessEnemyData(int atk, long hp);
