namespace Lanternwood.Game;

/// <summary>Counts what tasks and achievements ask for. There are none yet.</summary>
public static class TaskAndAchiveManager {
    public static void AddPassLevelCount(int num) { }
    public static void AddKillMonsterCount() { }
    public static void AddTotalKillMonster() { }
    public static void AddKillBossCount() { }
    public static void AddTotalKillBoss() { }
}
