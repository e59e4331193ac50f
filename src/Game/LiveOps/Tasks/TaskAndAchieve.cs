using static Lanternwood.Game.TaskAchieveState;
using static Lanternwood.Game.TaskAndAchiveManager;

namespace Lanternwood.Game;

/// <summary>A row of the task panel: one daily task or one achievement.</summary>
public sealed class TaskAndAchieve : Component {
    private const float ButtonOutline = 0.1f, ButtonShadow = -0.055f;

    [Authored] public Text txt_title = null!, txt_desc = null!, txt_prop = null!, txt_btn = null!;
    [Authored] public Slider slider = null!;
    [Authored] public RewardIcon reward = null!;
    [Authored] public Button btn_get = null!;
    [Authored] public Image img_btn = null!;
    /// <summary>Claimed, claimable.</summary>
    [Authored] public List<Picture?> btns = [];
    public int taskAndAchieveID, target;

    private bool isTask;

    private TaskAndAchivePanel Panel => Node.GetAbove<TaskAndAchivePanel>(inactive: true)!;

    public void Init(bool isTask, int id) {
        this.isTask = isTask;
        taskAndAchieveID = id;
        if (isTask) RefreshShow();
        else RefreshAchieveShow();
    }

    public void RefreshShow() {
        var task = oneDayTaskStates.Value[taskAndAchieveID];
        target = task.dayTask.target;
        txt_title.Value = task.dayTask.desText.ToText(target);
        txt_desc.Value = $"{"UI_task_活跃值奖励".ToText()}: {task.dayTask.active}";
        int progress = RefreshOneTaskProp(taskAndAchieveID);
        Show(progress, task.taskState, task.dayTask.rewards);
    }

    public void RefreshAchieveShow() {
        var step = activeAchieveDatas.Value[taskAndAchieveID];
        var row = step.achievement;
        target = row.target;
        txt_title.Value = row.titleText.ToText(row.note.Length == 0 ? $"0{row.group.index}" : "");
        txt_desc.Value = row.desText.ToText(target);
        int progress = RefreshAchieveProp(taskAndAchieveID);
        Show(progress, step.state, row.rewards);
    }

    private void Show(int progress, TaskAchieveState state, List<OneTaskReward> rewards) {
        slider.Node.Active = target > 0;
        txt_prop.Value = $"{Math.Max(progress, 0)}/{target}";
        slider.Value = progress / (float)Math.Max(target, 1);
        if (rewards is [var first, ..]) reward.Show(RewardLook.Of(first.ToUnit()));
        bool isOpen = state == 未完成;
        btn_get.Node.Active = !isOpen;
        img_btn.Picture = btns[state == 已完成 ? 1 : 0];
        txt_btn.Outline = isOpen ? 0 : ButtonOutline;
        txt_btn.Shadow = new(0, isOpen ? 0 : ButtonShadow);
        txt_btn.Value = state switch {
            未完成 => $"<color=#90654D>{"UI_task_未完成".ToText()}</color>",
            已完成 => "UI_task_可领取".ToText(),
            _ => "UI_task_已领取".ToText(),
        };
    }

    [Operation]
    public void OnGetClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (isTask) GetReward(taskAndAchieveID);
        else GetAchieveReward(taskAndAchieveID);
    }

    public void AddActive(int active) {
        todayActive.Add(active);
        Panel.SetActiveSlider();
    }

    public void GetReward(int taskID) {
        // Taken first: at midnight the refresh replaces all tasks.
        var task = oneDayTaskStates.Value.GetValueOrDefault(taskID);
        if (task?.taskState == 已领取) UIManager.Instance.ShowTip("UI_task_已完成提示".ToText());
        if (task?.taskState != 已完成) return;
        AddActive(task.dayTask.active);
        Panel.RefreshOneTasks(taskID, 已领取);
        GetRewards(task.dayTask.rewards);
    }

    public void GetAchieveReward(int achieveID) {
        var step = activeAchieveDatas.Value.GetValueOrDefault(achieveID);
        if (step?.state == 已领取) UIManager.Instance.ShowTip("UI_achieve_已完成提示".ToText());
        if (step?.state != 已完成) return;
        var panel = Panel;
        var place = StaticGroup<Achievement>.Infos[achieveID].group;
        panel.RefreshAchievement(achieveID, 已领取);
        GetRewards(step.achievement.rewards);
        RefreshGroups(place.group, place.index);
        panel.RefreshAchievement(All, 未完成);
    }
}
