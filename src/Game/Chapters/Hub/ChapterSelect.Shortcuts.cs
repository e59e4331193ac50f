using System.Globalization;

namespace Lanternwood.Game;

// The buttons beside the cards, which lead to sign-in, tasks, offers and rankings.
partial class ChapterSelect {
    private const string limitePush = "sag_wr";
    private const int PromotionQuality = 5, RankPage = 2;

    [Authored] public Node sevenDay = null!, everyDayGift = null!, roleGiveBtn = null!, monthCardBtn = null!, rankBtn = null!, moreGameBtn = null!;
    [Authored] public Node btn_cloudGift = null!, levelUpActivityBtn = null!, bubble_task = null!, rightBtnList = null!;
    /// <summary>Alice, the red hood.</summary>
    [Authored] public List<Picture?> roleGiveBtnSpr = [];
    [Authored] public Text txt_levelUpTime = null!;
    /// <summary>The promotion's window in Unix seconds; 0 while it is not known.</summary>
    public long startTime_l, endTime_l;

    private string? reportedDates;

    /// <summary>The hero who was promised on an earlier day can be claimed.</summary>
    private static bool IsHeroGiftDue =>
        DataCoder.LoadValue<bool>(MainUI.GiftSeenKey) && DayImpression.GetTodaySubImpressions(MainUI.GiftDayLog) == 0;
    private static bool IsSignInDue => DayImpression.GetTodayNextImpressionIndex(SignInPanel.DayLog) != 0;

    /// <summary>1 up to and on the day of the seventh sign-in, then 0.</summary>
    public int JumpSignInType() {
        int days = DayImpression.GetDayImpressionsCount(SignInPanel.DayLog);
        return days < SignInPanel.Week || (days == SignInPanel.Week && !IsSignInDue) ? 1 : 0;
    }

    public void RefrshSevenDay() {
        bool isFirstWeek = JumpSignInType() == 1;
        sevenDay.Find("七日")!.Active = isFirstWeek;
        sevenDay.Find("每日")!.Active = !isFirstWeek;
        Wobble(sevenDay, IsSignInDue);
    }

    public void RefrshVIPMonthCardBtn() {
        var card = MonthCardVIPManager.instance;
        monthCardBtn.Active = card.IsOpenMonthCard();
        Wobble(monthCardBtn, card.IsMonthCardVip() && card.IsCanGetEveryDayAward());
    }

    private static void Wobble(Node button, bool isOn) {
        button.Get<Bubble>()!.Enabled = isOn;
        if (!isOn) button.LocalRotation = Quaternion.Identity;
    }

    public void RefrshRoleGiveButton() {
        bool hasAlice = Profile.HaveRole(PlayerRole.ALICE);
        roleGiveBtn.Active = UserDataManager.IsNewBranch && !(hasAlice && Profile.HaveRole(PlayerRole.LittleRedRidingHood));
        roleGiveBtn.Find("role")!.Get<Image>()!.Picture = roleGiveBtnSpr[hasAlice ? 1 : 0];
    }

    public void RefrshEveryDayGift() => everyDayGift.Active = GameManager.instance.isIOSAudit;
    public void RefreshMoreGameBtn() => moreGameBtn.Active = VekChannelManager.HasMoreGame();

    public void RefrshRankBtn() {
        rankBtn.Active = EndlessManager.IsOpenEndless() || GameManager.instance.isIOSAudit;
        RefrshVIPMonthCardBtn();
        RefrshEveryDayGift();
        RefreshMoreGameBtn();
    }

    private void RefreshActivities() {
        SetLevelUpBtnState();
        bubble_task.Active = TaskAndAchiveManager.IsShowRed();
        ActivityManager.RefreshByLocal();
        RefreshCloudGiftBtn();
        if (btn_cloudGift.Active && DayImpression.GetTodaySubImpressions(limitePush) == 0) {
            EventTracker.TrackEvent("LimitedbagPush", "");
            DayImpression.GainTodaySubImpressionCount(limitePush, 1);
        }
    }

    private void RefreshCloudGiftBtn() {
        btn_cloudGift.Active = VekServerArgs.Preset_IsGiftCodeEnabled() && !VekServerArgs.Preset_IsIOSAudit() && ActivityManager.IsActivityAvailable;
        btn_cloudGift.Find("红点_red")!.Active = btn_cloudGift.Active &&
            ActivityManager.ActivityAvailableDataList!.Exists(static pack => !ActivityManager.cloudShowedActivity.Value.Contains(pack.activityid));
    }

    public void SetLevelUpBtnState() {
        startTime_l = 0;
        endTime_l = 0;
        string[] dates = GameManager.instance.GetLevelUpEquipActivity()?.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [];
        bool isShown = dates.Length == 2 && EquipManager.instance.GetLevelClassActivityEquip(excludeLock: false, PromotionQuality).Count > 0;
        if (isShown && UnixSeconds(dates[0]) is { } start && UnixSeconds(dates[1]) is { } end) {
            startTime_l = start;
            endTime_l = end;
            isShown = WebTime.NowUnixSeconds >= start;
        }
        else if (isShown) ReportBadDates(string.Join('|', dates));
        levelUpActivityBtn.Active = isShown;
        txt_levelUpTime.Node.Active = endTime_l != 0;
        RefreshLevelUpTime();
    }

    private void ReportBadDates(string dates) {
        if (dates != reportedDates) Log.Error($"PromotionActivities: '{dates}' are not two dates like 2030-12-24 18:00");
        reportedDates = dates;
    }

    /// <summary>Of a date in the device's time zone.</summary>
    private static long? UnixSeconds(string date) {
        if (!DateTime.TryParseExact(date, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.None, out var local)) return null;
        return (long)(local - DateTime.UnixEpoch - WebTime.timeZoneSpan).TotalSeconds;
    }

    private void RefreshLevelUpTime() {
        if (endTime_l == 0 || !levelUpActivityBtn.Active) return;
        var left = TimeSpan.FromSeconds(endTime_l - WebTime.NowUnixSeconds);
        levelUpActivityBtn.Active = left > TimeSpan.Zero;
        txt_levelUpTime.Value = left.TotalDays > 1 ? "{0}d{1}h{2}m".ToText(left.Days, left.Hours, left.Minutes) : left.ToCountdown();
    }

    private void PressDated(Action open) {
        ExTools.ButtonSound("Sound/sound_btn");
        this.OneWedTimeConfirm(open);
    }

    [Operation]
    public void OnSevenDayClick() =>
        PressDated(() => UIManager.Instance.PushPanel(JumpSignInType() == 1 ? UIPanelType.SEVENDAY_PANEL : UIPanelType.EVERYDAY_PANEL));

    [Operation]
    public void OnMonthCardClick(int type) =>
        PressDated(() => UIManager.Instance.Push<MonthCardPanel>(UIPanelType.MonthCardPanel)?.Init(type, showType: 0));

    [Operation]
    public void OnSecondDayGiveClick() => PressDated(static () => {
        bool hasAlice = Profile.HaveRole(PlayerRole.ALICE);
        if (hasAlice && Profile.HaveRole(PlayerRole.LittleRedRidingHood)) return;
        var panel = hasAlice ? UIPanelType.LittleRedSecondDayGivePanel : UIPanelType.AliceSecondDayGivePanel;
        UIManager.Instance.Push<SecondDayGivePanel>(panel)?.Init(IsHeroGiftDue ? HeroGiftStep.Claim : HeroGiftStep.Look);
    });

    [Operation]
    public void OnTaskAndAchieveClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.Push<TaskAndAchivePanel>(UIPanelType.TaskAndAchievePanel)?.Init();
    }

    [Operation]
    public void OnCloudGiftClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        EventTracker.TrackEvent("LimitedbagClick", "");
        UIManager.Instance.Push<CloudControlGiftPanel>(UIPanelType.CloudControlGiftPanel)?.Init();
    }

    [Operation]
    public void OnEveryDayGiftClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.PushPanel(UIPanelType.EVREYDAY_GIFT_PANEL);
        DayImpression.GainTodaySubImpressionCount(EveryDayGiftPanel.OpenedLog, 1);
    }

    [Operation]
    public void OnUpLevelClassClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.Push<LevelClassPanel>(UIPanelType.LevelClassPanel)?.Init();
    }

    [Operation] public void ShowMoreGame() => VekChannelManager.ShowMoreGame();

    [Operation]
    public void ShowRank() {
        ExTools.ButtonSound("Sound/sound_btn");
        bool mustSignIn = !VekGameService.IsSignIn();
        if (mustSignIn) UIManager.Instance.ShowLoading();
        VekGameService.ShowLeaderboard(GameManager.instance.GetEndlessLeaderboardScene(isNew: true), RankPage, mustSignIn ? OnRankAnswered : null);
    }

    private static void OnRankAnswered(bool isShown) {
        UIManager.Instance.CloseLoading();
        if (!isShown) UIManager.Instance.ShowTip("排行榜开启失败!\n请登录非游客账号后再次尝试".ToText());
    }
}
