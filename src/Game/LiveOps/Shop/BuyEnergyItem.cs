namespace Lanternwood.Game;

/// <summary>One way to get energy.</summary>
public sealed class BuyEnergyItem : Component {
    private const int FirstPrice = 100, PriceStep = 50, LargeAmount = 6;
    private static readonly DailyCounter boughtToday = new("BuyEnergyDiamond"), adsToday = new("BuyEnergyAD");

    [Authored] public int energyNum;
    [Authored] public EnergyCost costType;
    [Authored] public Text energyNumTxt = null!, remainmingTimesTxt = null!, costNumTxt = null!;
    /// <summary>Diamond, ad; a little energy, much.</summary>
    [Authored] public List<Node> costIconGoList = [], energyIconGoList = [];
    private BuyEnergyPanel? buyEnergyPanel;

    private static UserDataManager Profile => UserDataManager.instance;
    private static int cost => FirstPrice + boughtToday.Value * PriceStep;
    private bool IsAd => costType == EnergyCost.Ad;
    private int AdsLeft => buyEnergyPanel!.adCount - adsToday.Value;

    public void Init(BuyEnergyPanel owner) {
        buyEnergyPanel = owner;
        Node.Active = !IsAd || (owner.isWebTime && AdsLeft > 0);
        costIconGoList[0].Active = !IsAd;
        costIconGoList[1].Active = IsAd;
        energyIconGoList[0].Active = energyNum < LargeAmount;
        energyIconGoList[1].Active = energyNum >= LargeAmount;
        energyNumTxt.Value = $"X{energyNum}";
        remainmingTimesTxt.Node.Active = IsAd;
        RefrshCost();
    }

    protected override void OnFrame() {
        if (buyEnergyPanel is not null) RefrshCost();
    }

    public void RefrshCost() {
        costNumTxt.Value = IsAd ? (AdManager.instance.isAdsLoad || AdsManager.IsNoAds() ? "UI_体力_获得" : "购买").ToText() : $"{cost}";
        if (IsAd) remainmingTimesTxt.Value = "UI_体力_广告次数".ToText() + AdsLeft;
    }

    [Operation]
    public void Buy() {
        if (buyEnergyPanel is not { IsOnTop: true }) return;
        if (IsAd) WatchAd();
        else if (Profile.DiamondValue >= cost) PayDiamonds();
        else {
            UIManager.Instance.ShowTip("UI_体力_钻石不足".ToText());
            buyEnergyPanel.Close();
            MainUI.instance?.GoToShop(ShopEntry.Energy);
        }
    }

    private void WatchAd() {
        EventTracker.TrackEvent("AD_Energy_click");
        ExTools.ButtonSound("Sound/sound_btn");
        this.OneWedTimeConfirm(() => {
            if (GameManager.instance.noSDK) GetEnergy();
            else AdManager.instance.ShowAd("Recovery Energy", OnWatched);
        });

        void OnWatched() {
            EventTracker.TrackEvent("AD_Energy_play");
            GetEnergy();
        }
    }

    private void PayDiamonds() {
        ExTools.ButtonSound("Sound/sound_btn");
        Profile.AddDiamond(-cost, playAnim: true);
        Profile.BuyEnergyByDiamond();
        GetEnergy();
    }

    public void GetEnergy() {
        Profile.AddEnergy(energyNum, playAnim: true);
        (IsAd ? adsToday : boughtToday).Add(1);
        if (buyEnergyPanel is { IsOnTop: true }) buyEnergyPanel.Close();
    }
}
