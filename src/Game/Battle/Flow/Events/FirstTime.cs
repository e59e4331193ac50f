namespace Lanternwood.Game;

/// <summary>What happens differently the first time in a player's life. The names are the save keys.</summary>
public enum FirstTime {
    FirstBossEvent, FirstADFairyEvent, FirstRascalEvent, FirstCursedEvent, FirstSoldierEvent, FirstDemonEvent, isUsedFirstFairy, isUsedFirstDouble,
}
