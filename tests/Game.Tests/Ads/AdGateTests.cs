using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class AdGateTests : ScreenWorld {
    private readonly List<string> outcomes = [];

    private static UserDataManager Profile => UserDataManager.instance;

    private void ShowAd(string scene = "Revive") => AdManager.instance.ShowAd(scene, () => outcomes.Add("reward"), () => outcomes.Add("fail"));

    private void EnterWithAd() {
        Enter(Stage.Menu);
        screen.Until(static () => AdManager.instance.isAdsLoad);
        Profile.DiamondValue = 100;
    }

    [Theory]
    [InlineData("Revive", 30, 0, "reward")]
    [InlineData("Revive", 29, 29, "")]
    [InlineData("Hero Trial", 7, 2, "reward")]
    public void Without_an_ad_the_reward_costs_diamonds(string scene, int diamonds, int left, string outcome) {
        Enter(Stage.Menu);
        DesktopChannel.HasAds = false;
        VekChannelManager.DisposeAds(AdManager.instance.用来检查广告是否加载的广告组!.adsUnitsInfos[0].placementID, isVideo: true);
        screen.Frames(2);
        Profile.DiamondValue = diamonds;
        ShowAd(scene);
        Assert.Equal((left, outcome, 0), (Profile.DiamondValue, string.Concat(outcomes), EventTracker.TotalAdsVideoShow));
    }

    [Fact]
    public void An_ad_needs_consent_and_rewards_only_when_watched_to_the_end() {
        EnterWithAd();
        float volume = MusicManager.backMusicSource!.Volume;
        VekChannelManager.SetAcceptAdsPolicy(isAccept: false);
        ShowAd();
        screen.Tap(screen.Until<AlertPanel>().cancelButton);
        screen.Wait(0.5f);
        Assert.Equal((0, false), (outcomes.Count, screen.IsShown("ChannelAd")));

        ShowAd();
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.Wait(ChannelAd.Seconds - 1);
        // The next ad is ready, or the buttons behind this one would ask for diamonds.
        Assert.Equal((true, 0f, true), (screen.IsShown("ChannelAd"), MusicManager.backMusicSource!.Volume, AdManager.instance.isAdsLoad));
        screen.Press(Key.Escape);
        screen.Frames(8);
        Assert.Equal((null, volume), (Screen.Top, MusicManager.backMusicSource.Volume));

        ShowAd();
        screen.Wait(ChannelAd.Seconds + 0.2f);
        Assert.Equal(["fail", "reward"], outcomes);
        Assert.Equal((100, 1, 1, 1), (Profile.DiamondValue, EventTracker.TotalAdsVideoShow, TaskAndAchiveManager.WatchAdCount, DataCoder.LoadValue<int>("_ttwad_15")));
    }

    [Fact]
    public void The_badge_follows_the_ad_and_removed_ads_are_free() {
        EnterWithAd();
        VekChannelManager.SetAcceptAdsPolicy(isAccept: true);
        int changes = 0;
        this.AddEventListener(AdManager.LoadStatusEvent, _ => changes++);
        var badge = Template.FromText("""<Use template="Ui/AdBadge" sceneName="Heal"/>""").Make(screen.Find("Canvas")).Get<AdImagePrefab>()!;
        Assert.Equal((1f, false, false), (badge.AdImg.Alpha, badge.noAdImg.Enabled, badge.diamondGO.Active));
        DesktopChannel.HasAds = false;
        ShowAd();
        screen.Wait(1);
        Assert.Equal((1, 0f, true, "30"), (changes, badge.AdImg.Alpha, badge.diamondGO.Active, badge.costNum.Value));

        AdsManager.RemoveAds(includeVideo: true);
        badge.RefreshShow();
        ShowAd();
        Assert.Equal((true, "reward", 100), (badge.noAdImg.Enabled, Assert.Single(outcomes), Profile.DiamondValue));
    }

    [Fact]
    public void A_placeholder_or_a_lost_network_fails_with_a_toast() {
        EnterWithAd();
        VekChannelManager.SetAcceptAdsPolicy(isAccept: true);
        Device.Online = static () => false;
        ShowAd();
        Assert.Equal("UI_广告_无网络".ToText(), screen.Read("TipTxt"));
        AdsManager.GetQueue(AdsManager.GetAdsScene("Revive")!.queueID)!.adsUnitsInfos[0].placementID = "19901";
        ShowAd();
        Assert.StartsWith("Sorry, this version", screen.Read("TipTxt"));
        Assert.Equal(["fail", "fail"], outcomes);
    }
}
