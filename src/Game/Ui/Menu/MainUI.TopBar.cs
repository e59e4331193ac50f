namespace Lanternwood.Game;

// The account badge and the counters of energy, coins and diamonds.
partial class MainUI {
    private const int MaxEnergy = 20, SecondsPerEnergy = 720;
    private const string ArrowShownKey = "oneGuideCheck";

    [Authored] public Node upGO = null!;
    [Authored] public Text accountLv = null!;
    /// <summary>Wobbles while rewards for account levels wait.</summary>
    [Authored] public Node accountGO = null!;
    [Authored] public Image accountPro = null!;
    /// <summary>Points at the account badge.</summary>
    [Authored] public Node go_arrow = null!;
    [Authored] public Button energyBtn = null!, coinAddBtn = null!, diamondAddBtn = null!;
    [Authored] public Text energyTxt = null!, energyChargeTime = null!, coinTxt = null!, diamondTxt = null!;
    [Authored] public Image energyPro = null!;
    public EnergyClock energyClock = null!;

    private void StartTopBar() {
        ResetAccountInfo();
        int maxEnergy = MonthCardVIPManager.instance.IsMonthCardVip() ? MonthCardVIPManager.MaxEnergy : MaxEnergy;
        energyClock = EnergyManager.AddClock(new(UserDataManager.EnergyClockName, maxEnergy, SecondsPerEnergy, isMustNeedWebTime: true));
        ResetCoin();
        ResetDiamond();
        ResetEneryInfo();
        ResetAdventureRedPoint();
        this.AddEventListener(ProfileEvents.AccountLevel, _ => ResetAdventureRedPoint());
    }

    /// <summary>Where rewards of a kind fly to.</summary>
    public Node CounterOf(ResourceType type) => type switch {
        ResourceType.Coin => coinAddBtn.Node,
        ResourceType.Diamond => diamondAddBtn.Node,
        ResourceType.Energy => energyBtn.Node,
        _ => accountGO,
    };

    public void ResetCoin() => coinTxt.Get<Counter>()!.Show(Profile.CoinValue);
    public void ResetDiamond() => diamondTxt.Get<Counter>()!.Show(Profile.DiamondValue);

    public void ResetAccountInfo() {
        var account = Profile.AccountInfo.Value;
        accountLv.Value = $"{account.accountLv}";
        Fill(accountPro, account.accountLv >= UserDataManager.MaxAccountLv ? 1 : account.curExp / (float)account.maxExp);
    }

    public void ResetEneryInfo() {
        energyTxt.Value = $"{energyClock.NowEnergy}/{energyClock.MaxEnergy}";
        Fill(energyPro, energyClock.NowEnergy / (float)energyClock.MaxEnergy);
        int seconds = energyClock.DurationToNextSeconds;
        energyChargeTime.Value = $"{seconds / 60:00}:{seconds % 60:00}";
        energyChargeTime.Node.Active = energyClock.NowEnergy < energyClock.MaxEnergy && WebTime.IsWebTimeAvailable;
    }

    private static void Fill(Image bar, float share) => bar.Node.LocalScale = new(MathF.Min(share, 1), 1, 1);

    public void ResetAdventureRedPoint() {
        // Also before it starts again, or two wobbles would fight.
        Wiggle.Stop(accountGO);
        accountGO.LocalScale = Vector3.One;
        if (Profile.GetAdventureRewrdCount() <= 0) return;
        var wobble = Tween.Sequence(accountGO)
            .Call(() => Tween.Scale(accountGO, 1.17f, 0.35f).Repeat(2, backAndForth: true))
            .Append(Turn(8, 0.25f));
        foreach (var (degrees, seconds) in (ReadOnlySpan<(float, float)>)[(-8, 0.5f), (6, 0.4f), (-6, 0.4f), (4, 0.3f), (-4, 0.3f)])
            wobble.Append(Turn(degrees, seconds).Ease(Ease.InOutSine));
        wobble.Append(Turn(0, 0.2f)).Wait(0.5f).Repeat();

        Tween Turn(float degrees, float seconds) => Tween.LocalRotation(accountGO, new(0, 0, degrees), seconds);
    }

    [Operation]
    public void ShowEnergyBuy() {
        ExTools.ButtonSound("Sound/sound_btn");
        ExTools.QuickButtonAni();
        this.OneWedTimeConfirm(static () => Open(isWebTime: true), static () => Open(isWebTime: false));

        static void Open(bool isWebTime) => Ui.Push<BuyEnergyPanel>(UIPanelType.BUY_ENERGY_PANEL)?.Init(isWebTime);
    }

    [Operation]
    public void ShowAdventurePanel() {
        ExTools.ButtonSound("Sound/sound_btn");
        Ui.PushPanel(UIPanelType.ADVENTURE_LEVEL_PANEL);
        ShowTelentGuide();
    }

    /// <summary>Shows the arrow once, after Red Riding Hood's first run; the next call hides it.</summary>
    public void ShowTelentGuide() {
        if (DataCoder.LoadValue<bool>(ArrowShownKey) || PlayerImpression.CanImpressPlayerFlag(MenuMail.NewEquipmentFlag)) go_arrow.Active = false;
        else if (DynamicRoleState.Of(PlayerRole.LittleRedRidingHood) is { isFirstPlay: false }) {
            DataCoder.SaveValue(ArrowShownKey, true);
            go_arrow.Active = true;
        }
    }
}
