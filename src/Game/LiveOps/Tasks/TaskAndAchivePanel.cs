using static Lanternwood.Game.TaskAchieveState;
using static Lanternwood.Game.TaskAndAchiveManager;

namespace Lanternwood.Game;

/// <summary>Two pages: the day's tasks below their boxes, and the achievements in four tabs.</summary>
public sealed class TaskAndAchivePanel : BasePanel {
    private const int PointsPerBox = 30, RefreshesPerDay = 3, RefreshPrice = 10;
    private const float SwitchTime = 0.2f, SwitchX = 180.4f, TabOutline = 0.1f;
    private static readonly float[] tabX = [-241.5375f, -80.6125f, 80.3125f, 241.2375f];
    private static readonly string[] tabTexts = ["UI_achieve_养成", "UI_achieve_冒险", "UI_achieve_水晶", "UI_achieve_其他"];
    private static readonly Color dimmed = new(0.6f, 0.68f, 0.85f);

    /// <summary>Null until the scene has opened it once.</summary>
    public static TaskAndAchivePanel? instance { get => field.OrNone(); private set; }

    [Authored] public Node go_task = null!, go_achieve = null!, trans_select = null!, go_redPoint_task = null!, go_redPoint_achive = null!;
    [Authored] public Button taskPageBtn = null!, achievePageBtn = null!;

    [Authored] public Slider slider = null!;
    [Authored] public Text txt_active = null!;
    [Authored] public List<ActiveReward> activeRewards = [];
    [Authored] public List<TaskAndAchieve> taskAndAchieves = [];
    [Authored] public Button btn_refreshOneDayTask = null!;
    [Authored] public Image img_refreshBG = null!;
    /// <summary>Usable, used up.</summary>
    [Authored] public List<Picture?> refreshs = [];
    [Authored] public Text txt_refreshTimes = null!, txt_dia = null!;
    [Authored] public Node go_ad = null!, go_dia = null!;

    /// <summary>One entry for each tab.</summary>
    [Authored] public List<ScrollView> scrollViews = [];
    [Authored] public List<Image> imgs = [];
    [Authored] public List<Text> txts = [];
    [Authored] public List<Node> redPoints = [];
    [Authored] public Node trans_achieve = null!, go_complete = null!;

    public readonly SortedDictionary<int, TaskAndAchieve> achieves = [];
    public bool inTask, inPanel;
    private int tab;
    private bool isRedrawing;

    protected override void OnCreated() {
        base.OnCreated();
        instance ??= this;
    }

    public override void OnEnter() {
        base.OnEnter();
        inPanel = true;
    }

    public override void OnExit() {
        base.OnExit();
        inPanel = false;
    }

    // A claim's box may have brought what another task or achievement counts.
    public override void OnResume() {
        base.OnResume();
        RefreshOneTasks(All, 未完成);
        RefreshAchievement(All, 未完成);
        RefreshRefreshBtn();
    }

    public void Init() {
        SelectPage(isTasks: true);
        ShowPage();
        trans_select.LocalPosition = trans_select.LocalPosition with { X = -SwitchX };
        slider.Value = 0;
        SetActiveSlider();
        RefreshActiveRewards(All, 未完成);
        RefreshOneTasks(All, 未完成);
        RefreshAchievement(All, 未完成);
        ShowTab(0);
        RefreshRefreshBtn();
    }

    [Operation]
    public void OnChangeModeClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        SelectPage(!inTask);
        Tween.LocalPosition(trans_select, Axis.X, inTask ? -SwitchX : SwitchX, SwitchTime).Unscaled();
        if (inTask) {
            slider.Value = 0;
            SetActiveSlider();
        }
        else ShowTab(0);
        this.DelayCall(SwitchTime, ShowPage);
    }

    private void SelectPage(bool isTasks) {
        inTask = isTasks;
        taskPageBtn.Interactable = !isTasks;
        achievePageBtn.Interactable = isTasks;
    }

    private void ShowPage() {
        go_task.Active = inTask;
        go_achieve.Active = !inTask;
    }

    /// <summary>Fills the bar up to today's points, and then opens the boxes that it has passed.</summary>
    public void SetActiveSlider() {
        txt_active.Value = $"{todayActive.Value}";
        this.DelayCall(0.1f,
            () => Tween.Float(slider, () => slider.Value, value => slider.Value = value,
                todayActive.Value / (float)(PointsPerBox * BoxCount), 0.3f).Unscaled());
        this.DelayCall(0.41f, CheckAndSetActiveRewards);
    }

    private void CheckAndSetActiveRewards() {
        RefreshActiveRewardStates(All, 未完成);
        for (int i = 0; i < Math.Min(todayActive.Value / PointsPerBox, BoxCount); i++) {
            if (activeRewardStates.Value[i] == 未完成) RefreshActiveRewardStates(i, 已完成);
        }
        RefreshActiveRewards(All, 未完成);
    }

    public void RefreshActiveRewards(int index, TaskAchieveState state) {
        RefreshActiveRewardStates(index, state);
        for (int i = 0; i < BoxCount; i++) activeRewards[i].Init(i, activeRewardStates.Value[i]);
        CheckRedPoint();
    }

    public void RefreshOneTasks(int taskID, TaskAchieveState state) {
        RefreshOneTaskStates(taskID, state);
        RefreshTaskShowInPanel();
        CheckRedPoint();
    }

    public void RefreshTaskShowInPanel() {
        var ids = oneDayTaskID.Value.FindAll(oneDayTaskStates.Value.ContainsKey);
        for (int i = 0; i < taskAndAchieves.Count; i++) {
            taskAndAchieves[i].Node.Active = i < ids.Count;
            if (i < ids.Count) taskAndAchieves[i].Init(isTask: true, ids[i]);
        }
    }

    public void RefreshRefreshBtn() {
        int used = todayRefreshTimes.Value;
        bool isUsable = used < RefreshesPerDay;
        go_ad.Active = used == 0;
        go_dia.Active = used > 0 && isUsable;
        txt_refreshTimes.Value = $"{RefreshesPerDay - used}/{RefreshesPerDay}";
        txt_dia.Value = $"{used * RefreshPrice}";
        btn_refreshOneDayTask.Interactable = isUsable && !isRedrawing;
        img_refreshBG.Picture = refreshs[isUsable ? 0 : 1];
    }

    [Operation]
    public void OnRefreshClick() {
        int used = todayRefreshTimes.Value;
        if (isRedrawing || used >= RefreshesPerDay) return;
        ExTools.ButtonSound("Sound/sound_btn");
        if (used > 0) Confirmation.Ask("UI_task_刷新任务提示".ToText(used * RefreshPrice), "UI_task_刷新任务".ToText(), Pay);
        else if (oneDayTaskStates.Value.Values.Any(static task => task.taskState == 已完成))
            Confirmation.Ask("UI_task_刷新任务_未领取".ToText(), "UI_task_刷新任务".ToText(), WatchAd, isHarmful: true);
        else WatchAd();

        void WatchAd() => AdManager.instance.ShowAd("Refresh Task", ClickRefreshOneDayTask);

        void Pay() {
            if (UserDataManager.instance.AddDiamond(-used * RefreshPrice, playAnim: true)) ClickRefreshOneDayTask();
        }
    }

    /// <summary>Draws new tasks in the frame in which they are paid. The rows leave one after the other, and come back with them.</summary>
    private void ClickRefreshOneDayTask() {
        const float stagger = 0.1f, slideTime = 0.3f, swapAt = 0.6f;
        isRedrawing = true;
        todayRefreshTimes.Add(1);
        ReGetOneTasks();
        RefreshRefreshBtn();
        Tween.Sequence(this).Unscaled()
            .Wait(swapAt).Call(() => RefreshOneTasks(All, 未完成))
            .Wait(1 - swapAt).Call(() => {
                isRedrawing = false;
                RefreshRefreshBtn();
            });
        for (int i = 0; i < taskAndAchieves.Count; i++) {
            var row = taskAndAchieves[i].Node;
            Tween.Sequence(row).Unscaled().Wait(i * stagger)
                .Append(Tween.LocalPosition(row, Axis.X, Canvas.Width, slideTime)).Wait(swapAt - slideTime)
                .Append(Tween.LocalPosition(row, Axis.X, 0, slideTime - i * stagger / 2));
        }
    }

    /// <summary>What can be claimed goes to the top of its tab.</summary>
    public void RefreshAchievement(int achieveID, TaskAchieveState state) {
        RefreshAchivement(achieveID, state);
        foreach (var (id, row) in achieves.OrderBy(static entry => activeAchieveDatas.Value[entry.Key].state != 已完成)) {
            row.Init(isTask: false, id);
            row.Node.ToFront();
        }
        ShowWhetherTabIsDone();
        CheckRedPoint();
    }

    /// <summary>Gives each active achievement a row, and takes the others' away.</summary>
    public void RefreshActiveAchievement() {
        foreach (int id in achieves.Keys.Except(activeAchieveDatas.Value.Keys).ToList()) {
            achieves[id].Node.Destroy();
            achieves.Remove(id);
        }
        foreach (int id in activeAchieveDatas.Value.Keys.Except(achieves.Keys).ToList()) CreateObj(id);
    }

    public void CreateObj(int id) {
        if (scrollViews.ElementAtOrDefault(activeAchieveDatas.Value[id].achievement.Tab) is not { } list) return;
        achieves[id] = Templates.Load("Prefab/go_task")!.Make(list.Content).Get<TaskAndAchieve>()!;
        achieves[id].Node.Name = $"achievement{id}";
        achieves[id].Init(isTask: false, id);
    }

    /// <summary>Whether an active achievement is reached.</summary>
    public bool GetAchieveState(int id) {
        if (!activeAchieveDatas.Value.ContainsKey(id)) Log.Error($"achievement {id} is not active");
        return AchievementOver(id);
    }

    [Operation]
    public void ChangeAchievementClick(int index) {
        ExTools.ButtonSound("Sound/sound_btn");
        ShowTab(index);
    }

    private void ShowTab(int index) {
        tab = index;
        for (int i = 0; i < scrollViews.Count; i++) {
            bool isSelected = i == index;
            scrollViews[i].Node.Active = isSelected;
            imgs[i].Color = isSelected ? Color.White : dimmed;
            txts[i].Value = $"<color={(isSelected ? "#FFFFFF" : "#76D3FA")}>{tabTexts[i].ToText()}</color>";
            txts[i].Outline = isSelected ? TabOutline : 0;
        }
        ShowWhetherTabIsDone();
        Tween.LocalPosition(trans_achieve, Axis.X, tabX.ElementAtOrDefault(index), SwitchTime).Unscaled();
    }

    private void ShowWhetherTabIsDone() => go_complete.Active = !activeAchieveDatas.Value.Values.Any(step => step.achievement.Tab == tab);

    public void CheckRedPoint() {
        var tabs = activeAchieveDatas.Value.Values.Where(static step => step.state == 已完成).Select(static step => step.achievement.Tab).ToHashSet();
        for (int i = 0; i < redPoints.Count; i++) redPoints[i].Active = tabs.Contains(i);
        go_redPoint_achive.Active = tabs.Count > 0;
        go_redPoint_task.Active = HasTaskToClaim;
        if (inPanel && HasTaskToClaim) RefreshTaskShowInPanel();
    }
}
