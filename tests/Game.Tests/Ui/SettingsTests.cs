namespace Lanternwood.Game.Tests;

public sealed class SettingsTests : ScreenWorld {
    private readonly List<string> steps = [];

    public SettingsTests() {
        Open("Settings");
        EventTracker.Tracked += (name, value) => {
            if (name == "SyncData") steps.Add($"{value}");
        };
    }

    [Fact]
    public void Switches_work_at_once_and_are_kept() {
        screen.Tap("Settings/music/on");
        screen.Tap("Settings/shake/on");
        Assert.Equal((0, 1), (MusicManager.backMusicSource!.Volume, MusicManager.soundSource!.Volume));
        Open("Settings");
        Assert.Equal((0, false), (MusicManager.backMusicSource.Volume, SDKManager.ShakeDeviceActive));
        screen.Tap("Settings/music/off");
        screen.Tap("Settings/sound/on");
        Assert.Equal((0.5f, 0), (MusicManager.backMusicSource.Volume, MusicManager.soundSource.Volume));
    }

    [Fact]
    public void A_guest_s_cloud_save_needs_a_login_which_the_page_then_shows() {
        screen.Tap("Settings/cloud");
        screen.Tap("LoginPanel/close");
        screen.Tap("Settings/logIn");
        screen.Tap("LoginPanel/channel");
        screen.Tap("Settings/cloud");
        screen.Until(() => steps.Count == 4);
        Assert.Equal(["同步开始", "上传失败-未登录", "同步开始", "上传成功"], steps);
        Assert.False(screen.IsShown("Settings/logIn"));
        Assert.EndsWith(":" + GameLoginManager.firstSavedUserID.Value, screen.Read("Settings/version"));
    }

    [Fact]
    public void A_newer_save_in_the_cloud_can_be_refused_and_a_failed_download_ends_nothing() {
        CloudSaveDialog.OnUploaded(SyncCloudSaveQueryResult.NeedDownload);
        screen.Tap(screen.Until<AlertPanel>().cancelButton);
        CloudSaveDialog.OnUploaded(SyncCloudSaveQueryResult.NeedDownload);
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.Tap("LoginPanel/close");
        screen.Until(() => steps.Count == 3);
        Assert.Equal(["需要下载-放弃下载", "需要下载-开始下载", "需要下载-下载失败"], steps);
        Assert.Empty(Ui.mPanelStack);
    }

    [Fact]
    public void The_agreement_can_be_given_and_taken_back() {
        foreach (bool agrees in (bool[])[true, false]) {
            screen.Tap("Settings/agreement");
            screen.Tap(agrees ? "AlertPanelScroll/yes" : "AlertPanelScroll/no");
            Assert.Equal(agrees, VekChannelManager.IsAcceptAdsPolicy());
        }
    }

    [Fact]
    public void A_language_is_switched_but_not_saved() {
        Ui.PushPanel(UIPanelType.LANGUAGE_PANEL);
        screen.Tap("LanguagePanel/chinese");
        Assert.Equal(("语言", Language.英文), (screen.Read("LanguagePanel/title"), UserDataManager.instance.PlaySettingInfo.Value.language));
    }
}
