namespace Lanternwood.Game;

/// <summary>Energy for diamonds, or a few times a day for an ad.</summary>
public sealed class BuyEnergyPanel : BasePanel {
    /// <summary>Ads a day.</summary>
    [Authored] public int adCount = 4;
    [Authored] public Text title = null!;
    [Authored] public List<BuyEnergyItem> buyEnergyItems = [];
    /// <summary>Says that energy stands still without the trusted time.</summary>
    [Authored] public Node warning = null!;
    public bool isWebTime;

    public override void OnEnter() {
        base.OnEnter();
        EventTracker.TrackEvent("AD_Energy_show");
    }

    public void Init(bool isWebTime) {
        this.isWebTime = isWebTime;
        title.Value = "UI_体力_标题".ToText();
        warning.Active = !isWebTime;
        foreach (var option in buyEnergyItems) option.Init(this);
    }
}
