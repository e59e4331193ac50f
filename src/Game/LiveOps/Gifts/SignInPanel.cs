namespace Lanternwood.Game;

/// <summary>A week of rewards, one for each day on which the player comes.</summary>
public abstract class SignInPanel : BasePanel {
    public const string DayLog = "7Day";
    public const int Week = 7;
    private const float RefreshInterval = 0.5f;
    private static readonly Color taken = new(0.5647059f, 0.5647059f, 0.5647059f);

    /// <summary>The days, each with a ground "底板", a highlight "Bg", a "reward" and a "tick".</summary>
    [Authored] public List<Node> signInGo = [];
    [Authored] public List<Text> signStateTexts = [];
    [Authored] public Text checkInBtnText = null!;
    private float lastTime = Time.Never;

    protected static int SignedDays => DayImpression.GetDayImpressionsCount(DayLog);
    /// <summary>The number that today's sign-in would have; 0 once it is done.</summary>
    protected static int NextSignIn => DayImpression.GetTodayNextImpressionIndex(DayLog);

    protected abstract SignInReward[] Rewards { get; }
    /// <summary>The day of the week shown that can be claimed now, from 1; 0 for none.</summary>
    protected abstract int Today { get; }
    protected abstract int ClaimedDays { get; }

    public override void OnEnter() {
        base.OnEnter();
        foreach (var (i, reward) in Rewards.Index()) signInGo[i].GetBelow<RewardIcon>(inactive: true)!.Show(reward.Look);
        GetChangeSignState();
    }

    public override void OnExit() {
        ChapterSelect.instance?.RefrshSevenDay();
        base.OnExit();
    }

    protected override void OnFrame() {
        if (Time.Now - lastTime > RefreshInterval) GetChangeSignState();
    }

    public virtual void GetChangeSignState() {
        lastTime = Time.Now;
        for (int day = 1; day <= Week; day++) {
            var slot = signInGo[day - 1];
            bool isClaimed = day <= ClaimedDays;
            slot.Find("底板")!.Get<Image>()!.Color = isClaimed ? taken : Color.White;
            slot.Find("tick")!.Active = isClaimed;
            slot.Find("Bg")!.Active = day == Today;
            string label = day == Today ? "UI_七日签到_按钮_可领取" : "UI_七日签到_按钮_天数";
            signStateTexts[day - 1].Value = isClaimed ? "UI_七日签到_按钮_已领取".ToText() : label.ToText(day);
        }
        checkInBtnText.Value = (Today is > 0 and < Week ? "UI_七日签到_按钮_领取" : "UI_退出游戏界面_确定").ToText();
    }

    [Operation]
    public void OnCheckInClick() {
        if (!IsOnTop) return;
        ExTools.ButtonSound("Sound/sound_btn");
        int day = Today;
        if (day == 0 || !DayImpression.LogTodayImpression(DayLog)) {
            Leave();
            return;
        }
        GetChangeSignState();
        EventTracker.TrackEvent("Sign", $"{day}");
        if (day == Week) DataCoder.SaveValue("Sign7", true);
        var reward = Rewards[day - 1];
        reward.Grant();
        if (!reward.ReplacesPanel) Leave();
    }

    protected virtual void Leave() => Close();

    public override void Dismiss() {
        MainUI.instance?.isSignInPutOff = true;
        Leave();
    }
}
