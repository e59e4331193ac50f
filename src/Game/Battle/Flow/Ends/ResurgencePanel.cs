namespace Lanternwood.Game;

/// <summary>Five seconds in which a fallen hero can be revived: for nothing in a player's first runs, then for scrolls, diamonds or an ad.</summary>
public sealed class ResurgencePanel : BasePanel {
    public enum Currency { Diamonds = 1, Scrolls }

    public const string AdOffersToday = "ADResurgence";
    private const int Countdown = 5, FreeRuns = 5, MostAdOffers = 3;
    /// <summary>Diamonds; also what one scroll is worth.</summary>
    private const int BasePrice = 30;
    private const int EndlessPriceStep = 3, RoomsPerPriceStep = 50;
    private const float AdChance = 0.5f, LightDegreesPerSecond = 90;

    [Authored] public Node img_Light = null!, needGO = null!, costBtn = null!, adBtn = null!;
    [Authored] public Text countText = null!, remainingText = null!, text1 = null!, needNumTxt = null!, freeTxt = null!;
    [Authored] public Button resurBtn = null!, exitBtn = null!;
    /// <summary>Diamond, scroll.</summary>
    [Authored] public List<Picture?> iconList = [];
    [Authored] public Image iconImg = null!;

    /// <summary>Seconds left.</summary>
    public int showTime = Countdown;
    public int needDiamond;
    public bool isFree;
    public Currency consumeType;

    private static UserDataManager Profile => UserDataManager.instance;
    private int NeededScrolls => (needDiamond - 1) / BasePrice + 1;

    public override void OnEnter() {
        EventTracker.TrackPoint("第一次复活", true, true);
        ShowPrice();
        OfferAd();
        showTime = Countdown;
        base.OnEnter();
        countText.Value = $"{showTime}";
        remainingText.Value = "UI_复活界面_2".ToText() + GameManager.instance.remainingNum;
        text1.Value = "UI_复活界面_1".ToText();
        ResetCountdown();
    }

    private void ShowPrice() {
        needDiamond = BasePrice + (LevelManager.instance.IsEndless ? EndlessPriceStep * (LevelManager.instance.Level / RoomsPerPriceStep) : 0);
        isFree = Profile.GameNumber.Value <= FreeRuns;
        int scrolls = Profile.UserItemNum(ItemType.复活卷轴);
        bool hasScrolls = scrolls >= NeededScrolls;
        consumeType = hasScrolls ? Currency.Scrolls : Currency.Diamonds;
        needNumTxt.Value = hasScrolls ? $"{NeededScrolls}/{scrolls}" : $"{needDiamond}";
        iconImg.Picture = iconList[hasScrolls ? 1 : 0];
        needGO.Active = !isFree;
        freeTxt.Node.Active = isFree;
        freeTxt.Value = "UI_复活界面_免费复活".ToText();
        costBtn.Active = true;
    }

    private void OfferAd() {
        adBtn.Active = !isFree && DayImpression.GetTodaySubImpressions(AdOffersToday) < MostAdOffers
            && AdManager.instance.isAdsLoad && Rng.Game.Chance(AdChance);
        if (!adBtn.Active) return;
        EventTracker.TrackEvent("RecoveryEnergy_AD_show");
        DayImpression.GainTodaySubImpressionCount(AdOffersToday, 1);
    }

    /// <summary>Counts on from the second that it has reached.</summary>
    public void ResetCountdown() => Tween.Sequence(Node).Unscaled().Call(Tick).Wait(1).Repeat();

    private void Tick() {
        // It waits for a player who looks at another window or drags this one, which on Windows holds up the whole game.
        if (Input.FocusLost || Time.RealDelta > 1) return;
        countText.Value = $"{showTime}";
        showTime--;
        resurBtn.Interactable = showTime >= 0;
        exitBtn.Interactable = showTime >= 0;
        if (showTime < 0) {
            Tweens.Kill(Node);
            DontResurgenceOnClick();
            return;
        }
        MusicManager.PlaySoundMustPlay("Sound/sound_ui_count");
        countText.Node.LocalScale = new(1.4f);
        Tween.Scale(countText.Node, 1, 0.3f).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>On real time: the game stands still below the panel.</summary>
    protected override void OnFrame() => img_Light.Turn(0, 0, -LightDegreesPerSecond * Time.RealDelta);

    [Operation]
    public void ResurgenceOnClick() {
        Tweens.Kill(Node);
        if (isFree) Revive();
        else if (consumeType == Currency.Scrolls) {
            Profile.AddUserItem(ItemType.复活卷轴, -NeededScrolls, playAnim: true);
            Revive();
        }
        else if (Profile.DiamondValue < needDiamond) GoShopping();
        else {
            Profile.AddDiamond(-needDiamond, playAnim: true);
            Revive();
            Profile.ResurgenceByDiamond();
        }
    }

    /// <summary>The shop brings this panel back when it closes.</summary>
    private static void GoShopping() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (UIManager.Instance.PushPanel(UIPanelType.SHOP_PANEL, isPopCurrentPanel: true)?.Get<ShopPanel>() is { } shop) shop.returnType = 1;
        else UIManager.Instance.PushPanel(UIPanelType.RESURGENCE_PANEL);
    }

    [Operation]
    public void AdResurgenceOnClick() {
        EventTracker.TrackEvent("RecoveryEnergy_AD_click");
        ExTools.ButtonSound("Sound/sound_btn");
        Tweens.Kill(Node);
        AdManager.instance.ShowAd("Revive", OnWatched, ResetCountdown,
            LevelManager.instance.IsEndless ? "Endless" : $"{LevelManager.instance.chapter}");

        void OnWatched() {
            Revive();
            EventTracker.TrackEvent("RecoveryEnergy_AD_play");
        }
    }

    private void Revive() {
        GameManager.instance.player.Resurgence();
        Close();
    }

    [Operation]
    public void DontResurgenceOnClick() {
        Close();
        GameManager.instance.StopGame();
    }
}
