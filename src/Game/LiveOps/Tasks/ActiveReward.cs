using static Lanternwood.Game.TaskAchieveState;

namespace Lanternwood.Game;

/// <summary>One of the boxes that the day's task points open.</summary>
public sealed class ActiveReward : Component {
    /// <summary>Its row in the table of active rewards.</summary>
    [Authored] public int rewardID;
    [Authored] public Image img_box = null!, img_bg = null!, img_lock = null!;
    /// <summary>The box by state; its ground as usual and while it can be claimed.</summary>
    [Authored] public List<Picture?> boxs = [], bgs = [];
    [Authored] public Bubble bubble = null!;
    public int index;
    public TaskAchieveState taskAchieveState;

    public void Init(int index, TaskAchieveState state) {
        this.index = index;
        taskAchieveState = state;
        bubble.Enabled = state == 已完成;
        if (!bubble.Enabled) bubble.Node.LocalRotation = Quaternion.Identity;
        img_box.Picture = boxs[(int)state];
        img_bg.Picture = bgs[state == 已完成 ? 1 : 0];
        img_lock.Node.Active = state == 未完成;
    }

    [Operation]
    public void OnBtnClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (taskAchieveState != 已完成) {
            UIManager.Instance.ShowTip((taskAchieveState == 未完成 ? "UI_task_活跃值未达" : "UI_task_活跃值已达").ToText());
            return;
        }
        Node.GetAbove<TaskAndAchivePanel>()!.RefreshActiveRewards(index, 已领取);
        TaskAndAchiveManager.GetRewards(StaticGroup<ActiveRewards>.GetStaticInfoById(rewardID)?.rewards ?? []);
    }
}
