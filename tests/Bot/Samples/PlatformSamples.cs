/*
 * Shows the login states, the notices for minors and the channel's overlays for ads, payment and
 * ranking. ShowLogin and ShowMinorNotice each push one panel and vary it by their argument; the
 * static using lets the login samples name a status bare.
 */
using static Lanternwood.Game.GameLoginPanelStatus;

namespace Lanternwood.Bot;

internal static class PlatformSamples {
    private static UIManager Ui => UIManager.Instance;

    [Sample(UIPanelType.LOGIN_PANEL, In = Stage.Title)]
    private static void Login() => ShowLogin(含游客登录按钮);

    [Sample(UIPanelType.LOGIN_PANEL, In = Stage.Title)]
    private static void LoggingIn() => ShowLogin(登录中含切换);

    [Sample(UIPanelType.LOGIN_PANEL, In = Stage.Title)]
    private static void SaveDownloaded() => ShowLogin(存档下载成功需重启游戏);

    [Sample(UIPanelType.AlertPanel_anti)]
    private static void MinorByDay() => ShowMinorNotice(hour: 12);

    [Sample(UIPanelType.AlertPanel_anti)]
    private static void MinorAtNight() => ShowMinorNotice(hour: 23);

    [Sample(UIPanelType.AlertPanel_anti_addiction)]
    private static void AgeCheck() => Ui.PushPanel(UIPanelType.AlertPanel_anti_addiction);

    [Sample(Root = "ChannelAd")]
    private static void AdCard() => ChannelOverlay.Open<ChannelAd>(static _ => { });

    /// <summary>
    /// Waits until half a second before ChannelAd.Seconds is up, which follows that constant if it
    /// changes.
    /// </summary>
    [Sample(Root = "ChannelAd", Wait = ChannelAd.Seconds - 0.5f)]
    private static void NextAdCard() {
        // Opens a card and closes it at once, so that the one AdCard opens is the second.
        ChannelOverlay.Open<ChannelAd>(static _ => { })!.Close();
        AdCard();
    }

    [Sample(Root = "ChannelPurchase")]
    private static void Checkout() => VekChannelManager.Pay("Diamond-1", "UI_标题界面_游戏名".ToText(), "$ 0.99", null);

    [Sample(Root = "VekWebView")]
    private static void Ranking(Screen screen) {
        GameLoginManager.LogIn(type: 1);
        // Each step waits for the one before: the score is reported only once logged in, and the
        // board is opened only once the callback has set isReported, so that it can include the
        // score.
        screen.Until(static () => GameLoginManager.IsLogin);
        bool isReported = false;
        VekGameService.ReportScore("Endless Stage", 37, _ => isReported = true);
        screen.Until(() => isReported);
        VekGameService.ShowLeaderboard("Endless Stage");
    }

    private static void ShowLogin(GameLoginPanelStatus status) => Ui.Push<LoginPanel>(UIPanelType.LOGIN_PANEL)!.SetLoginPanelStatus(status);

    private static void ShowMinorNotice(int hour) {
        // Only the hour differs between callers, and the clock is set before Init so that the
        // notice is made for that hour.
        TestClock.Set(new DateTimeOffset(2030, 1, 1, hour, 0, 0, TimeSpan.Zero));
        Ui.Push<Alertpanel_anti>(UIPanelType.AlertPanel_anti)!.Init();
    }
}
