namespace Lanternwood.Game;

// The start button and its price.
partial class ChapterSelect {
    private const int NormalEnergy = 5, HardEnergy = 10, DiamondStep = 50, MostDiamonds = 200;
    private const string EndlessStartsKey = "StartEndlessNumDay", DiamondStartsKey = "StartEndlessNumDayByDiamond", StartsKey = "GameNumDay";

    [Authored] public Button startBtn = null!;
    [Authored] public Text startText = null!, costText = null!;
    [Authored] public Node costGO = null!;
    [Authored] public Image costIcon = null!;
    /// <summary>Energy, ticket, diamond.</summary>
    [Authored] public List<Picture?> costLists = [];
    public StartCost costType;
    public int needCostNum;

    private bool isStarting;

    private static EnergyClock? Energy => EnergyManager.GetClock(UserDataManager.EnergyClockName);
    private static int Tickets => Profile.UserItemNum(ItemType.无尽门票);

    private void SetEndlessCost() {
        if (DayImpression.GetTodaySubImpressions(EndlessStartsKey) == 0) SetCost(StartCost.Free, 0);
        else if (Tickets > 0) SetCost(StartCost.Ticket, 1);
        else SetCost(StartCost.Diamonds, Math.Min(DiamondStep * (1 + DayImpression.GetTodaySubImpressions(DiamondStartsKey)), MostDiamonds));
    }

    private void SetCost(StartCost type, int amount) {
        // The price of a run that is just starting stays on the button.
        if (isStarting) return;
        costType = type;
        needCostNum = amount;
        costIcon.Node.Active = type != StartCost.Free;
        if (costIcon.Node.Active) costIcon.Picture = costLists[(int)type - 1];
        costText.Value = type switch {
            StartCost.Free => "UI_无尽界面_按钮_免费开始".ToText(),
            StartCost.Ticket => $"1/{Tickets}",
            _ => $"{amount}",
        };
    }

    [Operation] public void OnStartClick() => StartGame(curSchemaType);

    public void StartGame(SchemaType schemaType) {
        if (isStarting) return;
        var record = BattleDataManager.instance;
        record.isContinueGameRecord = false;
        LevelManager.instance.endlessJumpLevel = 0;
        Profile.ClearCurAdFairyCount();
        Profile.ClearCurAdFairyBuffCount();
        Profile.ClearCurAdFairyReplyHpCount();
        bool isChallenge = IsSelectChanelleng();
        if (!isChallenge && !CanPay()) {
            Refuse(costType switch { StartCost.Energy => "UI_章节_体力不足", StartCost.Diamonds => "UI_无尽界面_飘分_钻石不足", _ => null });
            return;
        }
        isStarting = true;
        var hero = Profile.PlayerChooseRole.Value;
        record.Mode.Value = schemaType;
        if (IsEndless) record.OnNewEndlessGame();
        AdsManager.LoadAdsScene("Event Fairy");
        EventTracker.TrackPoint("第一次点击了开始游戏", true, true);
        VekServerArgs.DownloadKeyValueData("PromotionActivities", null, 10);
        MusicManager.PlaySound("Sound/sound_btn_start");
        // A hero's first run is the guided one.
        if (DynamicRoleState.Of(hero) is { isFirstPlay: true }) GameManager.instance.StartGame(1, CountAndPay);
        else {
            GameManager.instance.StartGame(Chapter, CountAndPay);
            EventTracker.TrackEvent("HeroStart", $"{Chapter}|{hero}");
        }
        Profile.LastChapterRecord(Chapter);
        Profile.SetCurChallengeType(isChallenge);

        void CountAndPay() {
            CountStart(hero);
            if (!isChallenge) Pay();
        }
    }

    private bool CanPay() => costType switch {
        StartCost.Energy => Energy?.CanCutEnergy(needCostNum) == true,
        StartCost.Ticket => Tickets > 0,
        StartCost.Diamonds => Profile.DiamondValue >= needCostNum,
        StartCost.Free => HasTrustedDay(),
        _ => false,
    };

    /// <summary>Without network time it is asked for, and the player presses again.</summary>
    private bool HasTrustedDay() {
        bool isKnown = WebTime.IsWebTimeAvailable;
        this.OneWedTimeConfirm(static () => { });
        return isKnown;
    }

    private void Pay() {
        switch (costType) {
            case StartCost.Energy:
                Energy!.CutEnergy(needCostNum);
                break;
            case StartCost.Ticket:
                Profile.CostUserItem(ItemType.无尽门票, 1);
                break;
            case StartCost.Diamonds:
                DayImpression.GainTodaySubImpressionCount(DiamondStartsKey, 1);
                Profile.AddDiamond(-needCostNum, playAnim: true);
                break;
        }
    }

    private void CountStart(PlayerRole hero) {
        DayImpression.GainTodaySubImpressionCount(StartsKey, 1);
        switch (curSchemaType) {
            case SchemaType.NormalSchema: TaskAndAchiveManager.AddNormalModeTimes(); break;
            case SchemaType.HeroSchema: TaskAndAchiveManager.AddHeroModeTimes(); break;
            case SchemaType.HellSchema: TaskAndAchiveManager.AddHellModeTimes(); break;
            case SchemaType.EndlessSchema: CountEndlessStart(hero); break;
        }
    }

    private static void CountEndlessStart(PlayerRole hero) {
        DayImpression.GainTodaySubImpressionCount(EndlessStartsKey, 1);
        TaskAndAchiveManager.AddPlayEndlessModeTimes();
        TaskAndAchiveManager.AddTotalPlayEndless();
        switch (hero) {
            case PlayerRole.ALICE: TaskAndAchiveManager.AddAlicePlayEnless(); break;
            case PlayerRole.ALIBABA: TaskAndAchiveManager.AddAlibabaPlayEnless(); break;
            case PlayerRole.LittleRedRidingHood: TaskAndAchiveManager.AddLittleRedPlayEnless(); break;
            case PlayerRole.Elsa: TaskAndAchiveManager.AddAishaPlayEnless(); break;
            case PlayerRole.Bobby: TaskAndAchiveManager.AddBobbyPlayEnless(); break;
        }
    }
}
