namespace Lanternwood.Game;

partial class LevelManager {
    /// <summary>Lets things drop where something died. The first such call without an enemy left clears the room.</summary>
    public void CreateCoinAndHeart(int num, RewardItemType type, Node source, int effectValue = 0, bool isEnemy = true, EquipItemInfo? equipItemInfo = null) { }
    /// <summary>Clears the room once no enemy is left.</summary>
    public void CheckLevelPass() { }
    public void DestroyALLEvent() { }
    /// <summary>Puts something to touch into the room: 1 a question mark, 2 the chapter's chest, 3 and 4 fairies.</summary>
    public void CreateEventTrigger(int type, bool isFloorTop) { }
    /// <summary>The choice of an angel's room.</summary>
    public void CreateHPAndEvent() { }
}
