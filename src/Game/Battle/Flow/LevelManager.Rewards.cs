namespace Lanternwood.Game;

partial class LevelManager {
    /// <summary>Lets things drop where something died. The first such call without an enemy left clears the room.</summary>
    public void CreateCoinAndHeart(int num, RewardItemType type, Node source, int effectValue = 0, bool isEnemy = true, EquipItemInfo? equipItemInfo = null) { }
    /// <summary>Clears the room once no enemy is left.</summary>
    public void CheckLevelPass() { }
    public void DestroyALLEvent() { }
}
