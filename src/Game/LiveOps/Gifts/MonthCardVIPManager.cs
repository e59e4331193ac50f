namespace Lanternwood.Game;

/// <summary>The month card: a run of days with a reward on each, and twice the room for energy.</summary>
public sealed class MonthCardVIPManager : Component {
    public const int CardDays = 30, MaxEnergy = 40;
    /// <summary>The show type with which rewards fly to their counters; any other grants them silently.</summary>
    public const int Animated = 0;
    public static readonly MonthCardAward ActivationAward = new(Diamonds: 500, Coins: 10000, Stones: 20);
    public static readonly MonthCardAward DailyAward = new(Diamonds: 88, Coins: 1000, Stones: 5);
    private const string EndKey = "VipMonthCardDays", FirstDayLog = "FirstBuyMonthCardVip", OldPlayerFlag = "OldRemoveADCheck";
    /// <summary>Used once the player has tried what the card gives in a run.</summary>
    private static readonly FirstTime[] trials = [FirstTime.isUsedFirstFairy, FirstTime.isUsedFirstDouble];
    private static readonly DailyCounter claimsToday = new("VipMonthCardSignIn");

    public static MonthCardVIPManager instance { get; private set; } = null!;

    public int canGetEveryDayAwardCount = 1;

    /// <summary>1 on the day of the first activation.</summary>
    private static int Today => DayImpression.GetDaysSinceFirstImpression(FirstDayLog);

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        if (!DataCoder.LoadValue<bool>(OldPlayerFlag) && !IsMonthCardVip()) return;
        foreach (var trial in trials) trial.Use();
    }

    /// <summary>A player whose ads were off before he first saw the menu is offered the card from the start.</summary>
    public static void CheckOldPlayer() {
        if (!DataCoder.HasKey(OldPlayerFlag)) DataCoder.SaveValue(OldPlayerFlag, AdsManager.IsNoAds());
    }

    /// <summary>The first day without the card; 0 if there never was one.</summary>
    public int MonthCardVipDays() => DataCoder.LoadValue<int>(EndKey);
    public int MonthCardRemainingDay() => MonthCardVipDays() - Today;
    public bool IsMonthCardVip() => MonthCardRemainingDay() > 0;

    public int GetEveryDayAwardCount() => claimsToday.Value;
    /// <summary>Whether or not there is a card.</summary>
    public bool IsCanGetEveryDayAward() => claimsToday.Value < canGetEveryDayAwardCount;
    public void AddGetEveryDayAwardCount(int count) => claimsToday.Add(count);

    /// <summary>The hub offers it.</summary>
    public bool IsOpenMonthCard() =>
        GameManager.instance.isIOSAudit || IsMonthCardVip() || DataCoder.LoadValue<bool>(OldPlayerFlag) || trials.Any(static trial => trial.IsUsed());

    /// <summary>A running card gets longer; one that has run out starts again today.</summary>
    public void AddMonthCardVip(int numDays, int showType) {
        if (MonthCardVipDays() <= 0) DayImpression.LogTodayImpression(FirstDayLog);
        DataCoder.SaveValue(EndKey, Math.Max(MonthCardVipDays(), Today) + numDays);
        OnGetMonthAward(showType);
        this.SendEvent("OpenMonthCardVip");
    }

    public void OnGetMonthAward(int showType) {
        ActivationAward.Grant(playAnim: showType == Animated);
        if (EnergyManager.GetClock(UserDataManager.EnergyClockName) is { } energy)
            energy.ChangeSettings(energy.Settings.recoveryUnitSeconds, MaxEnergy, isMustNeedWebTime: true);
        MainUI.instance?.ResetEneryInfo();
    }
}
