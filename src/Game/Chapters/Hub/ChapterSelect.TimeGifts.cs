namespace Lanternwood.Game;

// The earlier gift system: a chain of offers, each open for the first hour of two. It runs only while the new system is switched off.
partial class ChapterSelect {
    private const string NextGiftKey = "NextTimeGiftType", GiftShownKey = "IsShowTimeGiftType", ChainEndLog = "TimeGiftFirstEnd";
    private const int GiftPeriod = 7200, GiftPause = 3600, ChainRestartDay = 3;

    [Authored] public Node timeGiftBtn = null!, bobbyGift = null!;
    public EnergyClock? timeGiftClock;

    private static GiftType NextGift {
        get => DataCoder.LoadValue<GiftType>(NextGiftKey);
        set => DataCoder.SaveValue(NextGiftKey, value);
    }

    private static GiftType LastGift => Profile.IsAddBoddyToTimeGift() ? GiftType.TimeBobbyGift : GiftType.TimeFiveQualityGift;

    private static bool IsOwnedHero(GiftType gift) => gift.UnlockedHero() is { } hero && Profile.HaveRole(hero);

    private static GiftType FirstWorthOffering(GiftType gift) => IsOwnedHero(gift) ? FirstWorthOffering(gift + 1) : gift;

    public void RefrshTimeGift() {
        timeGiftBtn.Active = false;
        bobbyGift.Active = false;
        if (!GameManager.instance.UseNewGiftSys()) RunTimeGiftChain();
    }

    public void RunTimeGiftChain() {
        bobbyGift.Active = !Profile.IsAddBoddyToTimeGift() && !Profile.HaveRole(PlayerRole.Bobby);
        if (!UserDataManager.IsNewBranch || Profile.AccountInfo.Value.accountLv <= 1) return;
        var clock = OpenOneTimeGift();
        if (NextGift > LastGift) return;
        if (IsOwnedHero(NextGift) && clock.DurationToMaxSeconds > GiftPause) clock.TimeBoost(clock.DurationToMaxSeconds - GiftPause);
        var window = TimeSpan.FromMilliseconds(clock.DurationToNextMilliseconds) - TimeSpan.FromSeconds(GiftPause);
        timeGiftBtn.Active = window > TimeSpan.Zero && !IsOwnedHero(NextGift);
        timeGiftBtn.Find("label")!.Get<Text>()!.Value = window.ToCountdown();
        if (clock.IsEnergyFull && clock.CutEnergy(1)) PerpetualCloseGift();
    }

    /// <summary>Starts the chain, and once more on the third day after its first end.</summary>
    public EnergyClock OpenOneTimeGift() {
        timeGiftClock ??= EnergyManager.AddClock(new("TimeGiftClock", maxEnergy: 1, GiftPeriod, isMustNeedWebTime: true));
        bool restarts = DayImpression.GetDaysSinceFirstImpression(ChainEndLog) == ChainRestartDay && NextGift > LastGift;
        if (NextGift < GiftType.TimeAlibabaGift || restarts) {
            NextGift = FirstWorthOffering(GiftType.TimeAlibabaGift);
            timeGiftClock.ClearEnergy();
        }
        return timeGiftClock;
    }

    public void PerpetualCloseGift() {
        DataCoder.SaveValue(GiftShownKey, false);
        if (NextGift == LastGift) DayImpression.LogTodayImpression(ChainEndLog);
        NextGift = FirstWorthOffering(NextGift + 1);
    }

    [Operation]
    public void OnTimeGiftClick() {
        RefrshTimeGift();
        DataCoder.SaveValue(GiftShownKey, true);
        OnOpenTimeGift(NextGift);
    }

    [Operation]
    public void OnOpenTimeGift(GiftType giftType) {
        var panel = giftType switch {
            GiftType.TimeBobbyGift => UIPanelType.BobbyTimeGiftPanel,
            GiftType.TimeElsaGift => UIPanelType.ElsaTimeGiftPanel,
            GiftType.TimeAlibabaGift => UIPanelType.AlibabaTimeGiftPanel,
            _ => UIPanelType.WitchTimeGiftPanel,
        };
        UIManager.Instance.Push<TimeGiftPanel>(panel)?.Init(giftType);
    }
}
