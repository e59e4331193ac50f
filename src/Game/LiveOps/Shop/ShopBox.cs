using static Lanternwood.Game.BoxType;

namespace Lanternwood.Game;

/// <summary>A box of the shop: free for an ad whenever its clock is full, else for diamonds.</summary>
public sealed class ShopBox : Component {
    public const int dailyAvailableFreeBoxCount = 10;
    private const string FreeBoxClock = "ClockFreeBox";
    private const int TenDrawCount = 10, LevelsPerBand = 10;
    /// <summary>Left of the button's words, with and without an icon there.</summary>
    private const float IconRoom = 62, Margin = 16;
    private static readonly DailyCounter todayAlreadyFreeBoxCount = new(FreeBoxClock);

    [Authored] public BoxType type;
    [Authored] public Button button = null!;
    [Authored] public Node adImage = null!, diamond = null!, redPoint = null!;
    /// <summary>Its parent is hidden while there is nothing to wait for.</summary>
    [Authored] public Text countdown = null!;
    [Authored] public Text txt_description = null!;
    /// <summary>Only the ten-draw box shows what its boxes would cost one by one.</summary>
    [Authored] public Text? formerPrice;
    public BoxState state = BoxState.已经免费领取;

    private static UserDataManager Profile => UserDataManager.instance;
    private static int Band => Profile.AccountInfo.Value.accountLv / LevelsPerBand;

    public static int todayLeftFreeBoxCount => dailyAvailableFreeBoxCount - todayAlreadyFreeBoxCount.Value;
    /// <summary>Follows the "1" in "class 1" once boxes hold higher classes too.</summary>
    public static string ClassRange => Band == 0 ? "" : $"-{Band + 1}";

    /// <summary>The ten-draw box has none.</summary>
    public EnergyClock? Clock => type switch {
        免费宝箱 => Timer(FreeBoxClock, 180),
        勇者宝箱 => Timer("ClockBraveBox", 86400),
        大师宝箱 => Timer("ClockMasterBox", 259200),
        _ => null,
    };

    private int Row => (int)type + 1;
    /// <summary>None if the table has none: then the box is not sold.</summary>
    private int? Price => StaticGroup<BoxInfo>.GetStaticInfoById(Row)?.diamondNum is [_, ..] prices ? prices[Math.Min(Band, prices.Count - 1)] : null;
    private bool IsUsedUpForToday => type == 免费宝箱 && todayLeftFreeBoxCount <= 0;
    private bool IsCharged => !IsUsedUpForToday && Clock is { IsEnergyFull: true };
    private string AdEvent => type switch { 免费宝箱 => "FreeBox_AD", 勇者宝箱 => "WarriorsBox_AD", _ => "MasterBox_AD" };

    private static EnergyClock Timer(string name, int seconds) => EnergyManager.AddClock(new(name, maxEnergy: 1, seconds, isMustNeedWebTime: false));

    /// <summary>Empties the clock so that it is full after so many seconds.</summary>
    public void ChargeIn(int seconds) {
        if (Clock is not { } clock) return;
        clock.ClearEnergy();
        clock.TimeBoost((float)clock.Settings.recoveryUnitSeconds - seconds);
    }

    public void ShowDescription() {
        txt_description.Value = type switch {
            免费宝箱 => "UI_商店宝箱_说明_免费".ToText(dailyAvailableFreeBoxCount),
            勇者宝箱 => "UI_商店宝箱_说明_勇者".ToText(ClassRange),
            大师宝箱 => "UI_商店宝箱_说明_大师".ToText(ClassRange),
            _ => "UI_商店宝箱_说明_大师10".ToText(ClassRange),
        };
        formerPrice?.Value = $"X{Price / 9 * TenDrawCount}";
    }

    public void ShowEnergyClock(bool reportsOffer) {
        bool isFree = IsCharged && (AdManager.instance.isAdsLoad || AdsManager.IsNoAds());
        long left = IsUsedUpForToday ? DayImpression.GetToTomorrowLeftMilliseconds() : Clock?.DurationToNextMilliseconds ?? 0;
        countdown.Value = TimeSpan.FromMilliseconds(Math.Max(left, 0)).ToCountdown();
        countdown.Node.Parent!.Active = type != 连抽宝箱 && !IsCharged;
        redPoint.Active = isFree;
        if (isFree && reportsOffer) EventTracker.TrackEvent(AdEvent + "_show");
        ChangeBoxState(isFree ? BoxState.免费领取 : BoxState.已经免费领取);
    }

    public void ChangeBoxState(BoxState state) {
        this.state = state;
        bool isFree = state == BoxState.免费领取;
        bool isSold = !isFree && type != 免费宝箱;
        adImage.Active = isFree;
        diamond.Active = isSold;
        var words = button.Node.GetBelow<Text>(inactive: true)!.Node.Rect!;
        words.OffsetMin = words.OffsetMin with { X = isFree || isSold ? IconRoom : Margin };
        button.Interactable = isFree || isSold;
        button.Get<Image>()!.Picture = Pictures.Load(isSold ? "UIFrame/ButtonGold" : "UIFrame/ButtonGreen");
        if (isSold) button.Text = type == 连抽宝箱 ? $"X{Price}" : $"X {Price}";
        else button.Text = (isFree ? "UI_商店宝箱_按钮_免费" : "UI_商店宝箱_按钮_已领取").ToText();
    }

    [Operation]
    public void OnClick() {
        if (state == BoxState.免费领取) {
            EventTracker.TrackEvent(AdEvent + "_click");
            GetBox();
        }
        else if (type != 免费宝箱 && Price is { } price) ShowTipsPanel(price);
    }

    private void ShowTipsPanel(int price) {
        ExTools.ButtonSound("Sound/sound_btn");
        Confirmation.Ask("UI_开启宝箱_描述".ToText(price), "UI_开启宝箱_标题".ToText(), GetBox);
    }

    private void GetBox() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (state == BoxState.已经免费领取) Buy();
        else if (!GameManager.instance.noSDK)
            this.OneWedTimeConfirm(() => ShowAd(reportsPlay: true), requestWebTimeCall: () => ShowAd(reportsPlay: false));
        else if (UseCharge()) Open(isAd: false);
    }

    private void Buy() {
        if (Price is not { } price || !Profile.AddDiamond(-price, playAnim: true)) return;
        if (type == 连抽宝箱) EventTracker.FB_TrackPrefabEvent("Spent Credits");
        EventTracker.TrackEvent("Box", $"{Row}");
        Open(isAd: false);
    }

    private void ShowAd(bool reportsPlay) {
        // Trusted time that has only just arrived may have emptied a clock that the device had filled.
        Clock?.Update(sendEvent: true);
        if (IsCharged) AdManager.instance.ShowAd("Free Box", OnWatched, extraMessage: type.ToString());
        else UIManager.Instance.ShowTip("UI_飘分_时间验证_失败".ToText());

        void OnWatched() {
            if (reportsPlay) EventTracker.TrackEvent(AdEvent + "_play");
            if (!UseCharge()) return;
            Profile.AddOpenBoxByADCount(type);
            EventTracker.TrackEvent("Adsbox", $"{Row}|{Profile.OpenBoxByAD.Value[type]}");
            Open(isAd: true);
        }
    }

    /// <summary>The last free box of a day leaves its clock full, so that the next day's first one is there at midnight.</summary>
    private bool UseCharge() {
        if (!IsCharged) return false;
        if (type != 免费宝箱 || todayLeftFreeBoxCount > 1) Clock!.CutEnergy(1);
        if (type == 免费宝箱) todayAlreadyFreeBoxCount.Add(1);
        ShowEnergyClock(reportsOffer: false);
        return true;
    }

    private void Open(bool isAd) {
        int count = type == 连抽宝箱 ? TenDrawCount : 1;
        TaskAndAchiveManager.AddOpenBoxCount(count);
        TaskAndAchiveManager.AddTotalOpenBox(count);
        if (type == 勇者宝箱) TaskAndAchiveManager.AddOpenBraveBoxCount();
        if (type == 大师宝箱) TaskAndAchiveManager.AddOpenMasterBoxCount(1);
        BoxOpenPanel.Open(EquipManager.instance.GetBox(Row, isAd), type);
    }
}
