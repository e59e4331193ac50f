using static Lanternwood.Game.TaskAchieveState;

namespace Lanternwood.Game;

// The five tasks of the day, and the four boxes that their points open.
partial class TaskAndAchiveManager {
    /// <summary>In place of an id or an index: refresh all, and set none.</summary>
    public const int All = -1;
    public const int TasksPerDay = 5, BoxCount = 4;
    private const int MaxGrowthLevel = 100;

    public static readonly AutoSaveDict<int, OneTaskData> oneDayTaskStates = new("_oDT_48219", []);
    /// <summary>In the order in which they are shown.</summary>
    public static readonly AutoSaveList<int> oneDayTaskID = new("_odtID_2148", []);
    public static readonly AutoSaveList<TaskAchieveState> activeRewardStates = new("_aR_14289", []);
    public static readonly DailyCounter todayActive = new("_onedayActive_10010"), todayRefreshTimes = new("_tdrts_190214");

    /// <summary>The local day that the tasks, and the boxes, belong to.</summary>
    private static readonly AutoSaveValue<int> oneDayTask = new("_OnedayTask_10086"), oneDayReward = new("_OnedayReward_10086");
    private static readonly DailyCounter tasksDealt = new("_OnedayTaskDealt"), boxesDealt = new("_OnedayRewardDealt");
    private static List<TaskWeightInfo>? taskWeights;

    private static List<TaskWeightInfo> Weights =>
        taskWeights ??= [.. StaticGroup<OneDayTask>.Infos.Values.Select(static row => new TaskWeightInfo(row.Id, row.weightInfo))];

    public static bool HasTaskToClaim =>
        oneDayTaskStates.Value.Values.Any(static task => task.taskState == 已完成) || activeRewardStates.Value.Contains(已完成);

    /// <summary>Something in the task panel can be claimed.</summary>
    public static bool IsShowRed() {
        RefreshAchivement(All, 未完成);
        CheckOneTaskRed();
        RefreshActiveRewardStates(All, 未完成);
        return HasTaskToClaim || activeAchieveDatas.Value.Values.Any(static step => step.state == 已完成);
    }

    public static bool CheckIsNewDayTask() => CheckIsNewDay(oneDayTask, tasksDealt);
    public static bool CheckIsNewDayReward() => CheckIsNewDay(oneDayReward, boxesDealt);

    // A day is dealt once, in whatever order a wrong clock visits the days.
    private static bool CheckIsNewDay(AutoSaveValue<int> savedDay, DailyCounter dealt) {
        int last = savedDay.Value;
        if (last == WebTime.NowUnixLocalDays) return false;
        savedDay.Value = WebTime.NowUnixLocalDays;
        if (dealt.Value > 0) return false;
        dealt.Add(1);
        return last != 0;
    }

    public static void ReGetOneTasks() => oneDayTaskStates.Value = GetOneTaskDatas();

    /// <summary>A new draw; of fewer than five if the table has no more to offer. It also writes the list of ids.</summary>
    public static Dictionary<int, OneTaskData> GetOneTaskDatas() {
        var candidates = Weights.FindAll(static entry => entry.weight > 0 && OneTaskCanShow(entry.taskID));
        int wanted = Math.Min(TasksPerDay, candidates.Count);
        var tasks = new Dictionary<int, OneTaskData>();
        while (tasks.Count < wanted) {
            int id = GetOneTaskIDFromWeight();
            if (!OneTaskCanShow(id)) continue;
            int counter = GetTaskCurProp(id);
            tasks.TryAdd(id, new() { startVal = counter, curVal = counter, dayTask = StaticGroup<OneDayTask>.Infos[id] });
        }
        oneDayTaskID.Value = [.. tasks.Keys];
        return tasks;
    }

    public static int GetOneTaskIDFromWeight() => Weights.GetRandomInfo()?.taskID ?? 0;

    /// <summary>A row's note may name a state in which the task could not be done.</summary>
    public static bool OneTaskCanShow(int taskID) {
        if (StaticGroup<OneDayTask>.GetStaticInfoById(taskID)?.note is not { } note || !IsWithinReach(taskID)) return false;
        var heroes = Enum.GetValues<PlayerRole>();
        if (note.Contains("不限模式，如果所有地图已经解锁则不随机该任务"))
            return ChapterManager.Record(SchemaType.HellSchema, ChapterManager.HellModeChapter)?.state
                is not (ChapterState.Open or ChapterState.Passed);
        if (note.Contains("当升阶活动未开启")) return ChapterSelect.instance?.levelUpActivityBtn.Active == true;
        if (note.Contains("当天赋已经满级则不显示")) return PlayerCountLevel != UserDataManager.MaxAccountLv;
        if (note.Contains("当所有英雄熟练都已满级则不显示")) return heroes.Any(static hero => GrowthLevel(hero) < MaxGrowthLevel);
        if (note.Contains("若英雄都满级则不显示")) return heroes.Any(static hero => IsSeasoned(hero) == 0);
        if (note.Contains("如果是购买了去广告的用户则不显示，5个不同时出现")) return !AdsManager.IsNoAds();
        return true;
    }

    /// <summary>
    /// Whether the player has the mode and the hero that a task asks for. The legendary piece that brings such tasks can be bought earlier.
    /// </summary>
    private static bool IsWithinReach(int taskID) {
        return taskID switch {
            10001 => ChapterSelect.IsOffered(SchemaType.HeroSchema),
            10002 => ChapterSelect.IsOffered(SchemaType.HellSchema),
            10200 => EndlessManager.IsOpenEndless(),
            10403 => CanClimbAs(PlayerRole.LittleRedRidingHood),
            10503 => CanClimbAs(PlayerRole.ALICE),
            10603 => CanClimbAs(PlayerRole.ALIBABA),
            10703 => CanClimbAs(PlayerRole.Elsa),
            10803 => CanClimbAs(PlayerRole.Bobby),
            >= 20001 and <= 20003 => ChapterManager.HasFinished(SchemaType.NormalSchema, 1),
            _ => true,
        };

        static bool CanClimbAs(PlayerRole hero) => EndlessManager.IsOpenEndless() && Profile.HaveRole(hero);
    }

    /// <summary>Progress since the draw, up to the target; below 0 for a task of yesterday. A task that has reached it becomes claimable.</summary>
    public static int RefreshOneTaskProp(int taskID) {
        if (!oneDayTaskStates.Value.TryGetValue(taskID, out var task)) {
            Log.Error($"oneDayTaskStates dont contain this taskid:{taskID}");
            return 0;
        }
        var before = (task.curVal, task.taskState);
        task.curVal = GetTaskCurProp(taskID);
        int progress = Math.Min(task.curVal - task.startVal, task.dayTask.target);
        if (progress == task.dayTask.target && task.taskState == 未完成) task.taskState = 已完成;
        if ((task.curVal, task.taskState) != before) oneDayTaskStates.Save();
        return progress;
    }

    /// <summary>On a new day, and when there are no tasks yet, it only draws anew.</summary>
    public static void RefreshOneTaskStates(int taskID, TaskAchieveState state) {
        if (CheckIsNewDayTask()) {
            ReGetOneTasks();
            return;
        }
        if (oneDayTaskStates.Value.Count == 0) ReGetOneTasks();
        if (taskID == All) CheckOneTaskRed();
        else if (!oneDayTaskStates.Value.TryGetValue(taskID, out var task)) Log.Error("taskDict dont contain this key");
        else if (state == 未完成) RefreshOneTaskProp(taskID);
        else {
            task.taskState = state;
            oneDayTaskStates.Save();
        }
    }

    public static void CheckOneTaskRed() {
        foreach (var (id, task) in oneDayTaskStates.Value) {
            if (task.taskState == 未完成) RefreshOneTaskProp(id);
        }
    }

    /// <summary>On a new day it only closes all boxes.</summary>
    public static void RefreshActiveRewardStates(int index, TaskAchieveState state) {
        bool isNewDay = CheckIsNewDayReward();
        if (isNewDay || activeRewardStates.Value.Count != BoxCount) activeRewardStates.Value = [.. Enumerable.Repeat(未完成, BoxCount)];
        if (isNewDay || index == All) return;
        activeRewardStates.Value[index] = state;
        activeRewardStates.Save();
    }

    /// <summary>Grants them out of a box.</summary>
    public static void GetRewards(IReadOnlyList<OneTaskReward> rewards) {
        if (rewards.Count == 0) Log.Error("reward is empty");
        List<BoxUnit> units = [];
        foreach (var unit in rewards.Select(static reward => reward.ToUnit())) {
            if (RewardIds.CanBeGranted(unit)) units.AddRange(EquipManager.instance.GetSingleCloudBox(unit.type, unit.id, unit.num));
            else Log.Error($"the reward '{unit}' names nothing that can be granted");
        }
        if (units.Count > 0) BoxOpenPanel.Open(units, BoxType.勇者宝箱);
    }
}
