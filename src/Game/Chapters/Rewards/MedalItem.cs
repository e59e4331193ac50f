namespace Lanternwood.Game;

/// <summary>A hero's medal below a chapter's card.</summary>
public sealed class MedalItem : Component {
    [Authored] public Image icon = null!;
    /// <summary>In the order of the heroes.</summary>
    [Authored] public List<Picture?> iconList = [];
    public MedalData data = new();

    public void Init(MedalData data) {
        this.data = data;
        RefrshShow();
        Node.LocalScale = Vector3.One;
        Get<Animator>()?.Play(data.state == MedalState.New ? "New" : "Idle");
    }

    // Some sign-ins end the notices of this visit before it is announced.
    protected override void OnFrame() {
        if (Get<Animator>()!.IsIn("New") && !MainUI.IsCovered) ShowItem();
    }

    public void RefrshShow() => icon.Picture = iconList.ElementAtOrDefault((int)data.role - 1);
    public void ShowItem() => Get<Animator>()?.Play("MedalItemShow", start: 0);

    [Operation]
    public void ShowDetail() {
        var day = WebTime.GetTimeFromTimestampSeconds(data.timeStamp) + WebTime.timeZoneSpan;
        SkillPropDesPanel.Show("UI_挑战_角色徽章说明_标题".ToText(), "UI_挑战_角色徽章说明_内容".ToText(data.role.Name(), day.Year, day.Month, day.Day));
    }
}
