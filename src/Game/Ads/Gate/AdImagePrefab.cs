using System.Globalization;

namespace Lanternwood.Game;

/// <summary>The badge on an ad button that says what a press costs: a video, nothing, or diamonds.</summary>
public sealed class AdImagePrefab : Component {
    [Authored] public string sceneName = "";
    public int diamondNum;
    [Authored] public Image AdImg = null!, noAdImg = null!;
    [Authored] public Node diamondGO = null!;
    [Authored] public Text costNum = null!;

    protected override void OnCreated() => this.AddEventListener(AdManager.LoadStatusEvent, _ => RefreshShow());
    protected override void OnEnabled() => RefreshShow();

    public void RefreshShow() {
        if (!AdManager.instance.Alive()) return;
        diamondNum = AdManager.instance.GetDiamond(sceneName);
        if (AdsManager.IsNoAds()) SwitchState(AdBadgeState.AdsRemoved);
        else SwitchState(AdManager.instance.isAdsLoad ? AdBadgeState.AdReady : AdBadgeState.PayDiamonds);
    }

    public void SwitchState(AdBadgeState type) {
        bool costsDiamonds = type == AdBadgeState.PayDiamonds;
        AdImg.Alpha = costsDiamonds ? 0 : 1;
        noAdImg.Enabled = type == AdBadgeState.AdsRemoved;
        diamondGO.Active = costsDiamonds;
        if (costsDiamonds) costNum.Value = diamondNum.ToString(CultureInfo.InvariantCulture);
    }
}
