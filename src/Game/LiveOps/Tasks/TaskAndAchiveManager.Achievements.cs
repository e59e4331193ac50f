using static Lanternwood.Game.TaskAchieveState;

namespace Lanternwood.Game;

// Achievements come in chains, each of which shows one step at a time.
partial class TaskAndAchiveManager {
    /// <summary>The current steps, by the id of their row.</summary>
    public static readonly AutoSaveDict<int, AchievementData> activeAchieveDatas = new("_ads_24214", []);

    /// <summary>Chain, and its current step from 1.</summary>
    private static readonly AutoSaveDict<int, int> achieveGroups = new("_ags_3214", []);

    /// <summary>Sets the state of one achievement unless that is "open", then brings all chains and their progress up to date.</summary>
    public static void RefreshAchivement(int id, TaskAchieveState state) {
        if (state != 未完成 && activeAchieveDatas.Value.TryGetValue(id, out var changed)) {
            changed.state = state;
            activeAchieveDatas.Save();
        }
        StartChains();
        RebuildActiveSet();
        foreach (var (activeId, step) in activeAchieveDatas.Value) {
            if (step.state == 未完成) RefreshAchieveProp(activeId);
        }
        TaskAndAchivePanel.instance?.RefreshActiveAchievement();
    }

    /// <summary>Progress up to the target. An achievement that is reached becomes claimable.</summary>
    public static int RefreshAchieveProp(int achieveID) {
        if (!activeAchieveDatas.Value.TryGetValue(achieveID, out var step)) {
            Log.Error($"GG: achievement {achieveID} is not active");
            return 0;
        }
        var before = (step.curVal, step.state);
        step.curVal = GetAchievementProp(achieveID);
        if (step.state == 未完成 && AchievementOver(achieveID)) step.state = 已完成;
        if ((step.curVal, step.state) != before) activeAchieveDatas.Save();
        return Math.Min(step.curVal, step.achievement.target);
    }

    public static bool AchievementOver(int id) =>
        activeAchieveDatas.Value.TryGetValue(id, out var step)
            && (step.achievement.target == 0 ? GetAchiementResult(id) == 1 : step.curVal >= step.achievement.target);

    /// <summary>Moves a chain past one of its steps.</summary>
    public static void RefreshGroups(int gro, int index) {
        StartChains();
        if (gro == 0 || index == 0) return;
        achieveGroups.Value[gro] = index + 1;
        achieveGroups.Save();
    }

    /// <summary>Also those that a later table has brought.</summary>
    private static void StartChains() {
        bool hasChanged = false;
        foreach (var row in StaticGroup<Achievement>.Infos.Values) hasChanged |= achieveGroups.Value.TryAdd(row.group.group, 1);
        if (hasChanged) achieveGroups.Save();
    }

    private static void RebuildActiveSet() {
        var active = activeAchieveDatas.Value;
        bool hasChanged = false;
        foreach (var (id, row) in StaticGroup<Achievement>.Infos) {
            if (row.group.index != achieveGroups.Value[row.group.group]) hasChanged |= active.Remove(id);
            else if (!active.ContainsKey(id)) hasChanged |= active.TryAdd(id, new() { curVal = GetAchievementProp(id), achievement = row });
        }
        foreach (int id in active.Keys.Except(StaticGroup<Achievement>.Infos.Keys).ToList()) hasChanged |= active.Remove(id);
        if (hasChanged) activeAchieveDatas.Save();
    }
}
