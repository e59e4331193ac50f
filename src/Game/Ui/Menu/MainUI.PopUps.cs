namespace Lanternwood.Game;

// The notices that wait for the player, one at a time. Each pop-up calls CheckPopPanel again when it closes.
partial class MainUI {
    public const string BlockerName = "PopUpBlocker";
    /// <summary>The hero gift's panel saves it once the offer was seen, and counts its confirmations in the day log.</summary>
    public const string GiftSeenKey = "lookSecondDayRole", GiftDayLog = "OpenSecondDayGivePanel";
    private const string AccountTipKey = "isTipsLoading";
    private const float PopUpDelay = 0.5f, MedalDelay = 2;
    private const int GiftOfferEntry = 2, AccountTipEntry = 3;

    /// <summary>A panel lies over the menu, or may follow at any moment.</summary>
    public static bool IsCovered => Ui.mPanelStack.Count > 0 || Ui.IsLoading || Node.Named(BlockerName) is not null;

    /// <summary>The player has closed it by hand. Its reward may still wait, but the chain passes it by until the menu is entered again.</summary>
    public bool isSignInPutOff, isMonthCardPutOff;

    /// <summary>Shows the first notice that is due.</summary>
    public void CheckPopPanel() {
        Func<bool>[] steps = [
            GetAdventureReward, RoleLevelUpPanel, ShowEmailPanel, IsSignIn, IsShowMonthCard,
            IsChallengeSuccess, RoleSecondDayGivePanel, CheckLoginTips, IsBeginNext,
        ];
        foreach (var isShown in steps) {
            if (isShown()) return;
        }
    }

    /// <summary>Takes every touch until the action has run. Leaving the scene calls it off.</summary>
    public static void DelayCallFunc(Action action, float delay) {
        var canvas = Node.Named("Canvas")!;
        var blocker = new Node(BlockerName, canvas) { Rect = new() { SizeDelta = canvas.Rect!.SizeDelta } };
        blocker.Add<Image>(static image => image.Color = Color.Clear);
        blocker.DelayCall(0, blocker.ToFront);
        blocker.DelayCall(delay, () => {
            blocker.Destroy();
            action();
        });
    }

    /// <summary>Always true: the chain stops here until the panel closes.</summary>
    private static bool PopUp<T>(UIPanelType type, Action<T>? init = null, float delay = PopUpDelay) where T : BasePanel {
        DelayCallFunc(() => {
            if (Ui.Push<T>(type) is { } panel) init?.Invoke(panel);
        }, delay);
        return true;
    }

    private static bool GetAdventureReward() =>
        Profile.GetCurAdventureReward() is { } reward && PopUp<AdventureRewardPanel>(UIPanelType.ADVENTURE_REWARD_PANEL, panel => panel.Init(reward));

    private static bool RoleLevelUpPanel() {
        var hero = Profile.PlayerChooseRole.Value;
        return Profile.GetRole(hero) is { lastRoleLv: var from, roleLv: var to } && from < to
            && PopUp<RoleLevelUp>(UIPanelType.ROLE_LEVELUP_PANEL, panel => panel.Init(hero, from, to));
    }

    private static bool ShowEmailPanel() => MenuMail.FindDue() is { } mail && PopUp<EmailPanel>(UIPanelType.EMAIL_PANEL, mail.ShowOn);

    private bool IsSignIn() =>
        !isSignInPutOff && !Profile.isNewPlayer && WebTime.IsWebTimeAvailable && DayImpression.GetTodayNextImpressionIndex(SignInPanel.DayLog) != 0
        && PopUp<BasePanel>(Hub.JumpSignInType() == 1 ? UIPanelType.SEVENDAY_PANEL : UIPanelType.EVERYDAY_PANEL);

    private bool IsShowMonthCard() =>
        !isMonthCardPutOff && WebTime.IsWebTimeAvailable
        && MonthCardVIPManager.instance.IsCanGetEveryDayAward() && MonthCardVIPManager.instance.IsMonthCardVip()
        && PopUp<MonthCardPanel>(UIPanelType.MonthCardPanel, static panel => panel.Init(type: 1, showType: 0));

    private bool IsChallengeSuccess() {
        if (ChapterManager.HaveChallengeMedal() is not { } medal) return false;
        this.DelayCall(PopUpDelay, static () => Hub.NewMedalShow());
        return PopUp<ChallengeSuccessPanel>(UIPanelType.ChallengeSuccessPanel, panel => panel.Init(medal), MedalDelay);
    }

    private static bool RoleSecondDayGivePanel() {
        if (!WebTime.IsWebTimeAvailable || !UserDataManager.IsNewBranch || DayImpression.GetTodaySubImpressions(GiftDayLog) != 0) return false;
        var step = DataCoder.LoadValue<bool>(GiftSeenKey) ? HeroGiftStep.Claim : HeroGiftStep.Look;
        if (step == HeroGiftStep.Look && GameManager.instance.enterMainUINum != GiftOfferEntry) return false;
        var locked = Profile.GetDontLockRole();
        if (locked.Contains(PlayerRole.ALICE)) return Offer(UIPanelType.AliceSecondDayGivePanel);
        return locked.Contains(PlayerRole.LittleRedRidingHood) && Offer(UIPanelType.LittleRedSecondDayGivePanel);

        bool Offer(UIPanelType type) => PopUp<SecondDayGivePanel>(type, panel => panel.Init(step));
    }

    private static bool CheckLoginTips() {
        if (GameManager.instance.enterMainUINum < AccountTipEntry || VekGameService.IsSignIn() || DataCoder.LoadValue<bool>(AccountTipKey))
            return false;
        DataCoder.SaveValue(AccountTipKey, true);
        return PopUp<AlertPanel>(UIPanelType.ALERT_PANEL, ShowAccountTip);
    }

    private static void ShowAccountTip(AlertPanel tip) {
        tip.ShowAlert(SignIn, tip.ClosePanel, WithAccountKind("UI_存档丢失_1"), "UI_设置界面_提示".ToText());
        tip.SetBtnTxt("UI_存档丢失_3".ToText(), "UI_存档丢失_4".ToText());

        void SignIn() {
            Ui.ShowLoading();
            VekGameService.SignIn(false, OnAnswer);
        }

        void OnAnswer(bool isSignedIn) {
            Ui.CloseLoading();
            if (isSignedIn) {
                tip.ClosePanel();
                return;
            }
            tip.ShowAlert(null, tip.ClosePanel, WithAccountKind("UI_存档丢失_2"), "UI_设置界面_提示".ToText());
            tip.SetBtnTxt("", "UI_角色赠送_按钮_确定".ToText());
            tip.HideOKButton();
        }

        static string WithAccountKind(string textId) => textId.ToText("非游客账户".ToText());
    }

    private static bool IsBeginNext() {
        GuideManager.instance?.BeginNext();
        return true;
    }
}
