/*
 * Shows the general panels: alerts, agreements, descriptions, loading, interlude, toasts and
 * flying coins. Plain panels are pushed as they are, others get their text right after the push,
 * and Ask does this for the two alerts that differ only in panel type and text. UpdateOffer and
 * Privacy wait for something the game's own start brings up.
 */
namespace Lanternwood.Bot;

internal static class UiSamples {
    private static UIManager Ui => UIManager.Instance;
    private static string Title => "UI_退出游戏_标题".ToText();

    [Sample(UIPanelType.WELCOME_PANEL)]
    private static void Welcome() => Ui.PushPanel(UIPanelType.WELCOME_PANEL);

    [Sample(UIPanelType.HOME_PANEL)]
    private static void Home() => Ui.PushPanel(UIPanelType.HOME_PANEL);

    [Sample(UIPanelType.ALERT_PANEL)]
    private static void Alert() => Ask(UIPanelType.ALERT_PANEL, "UI_退出游戏_描述".ToText());

    [Sample(UIPanelType.ALERT_PANEL_SCROLLVIEW)]
    private static void Agreement() => UserAgreement.Ask();

    [Sample(UIPanelType.ALERTPANEL_BIG_SCROLLRECT)]
    private static void BigAlert() => Ask(UIPanelType.ALERTPANEL_BIG_SCROLLRECT, "UI_隐私界面_全文".ToText());

    [Sample(UIPanelType.ALERTPANEL_BIG_SCROLLRECT, In = Stage.Title)]
    private static void UpdateOffer(Screen screen) {
        screen.Until(static () => LoadingScene.instance is not null);
        // Hands the loading scene an answer made up here, without asking a server. It has to come
        // before ShowUpdateDialog, which shows what the answer offers.
        LoadingScene.instance!.OnUpdateAnswer(new("1.3.0", "UI_加载界面_热更新".ToText(), updateUrl: ""));
        LoadingScene.instance.ShowUpdateDialog();
    }

    /// <summary>
    /// Pushes nothing: at a first start the game opens this panel itself, and the sample only waits
    /// until it is there.
    /// </summary>
    [Sample(UIPanelType.AlertPanel_Privacy, In = Stage.FirstStart, Wait = 2)]
    private static void Privacy(Screen screen) => screen.Until<AlertPanel_Privacy>();

    [Sample(UIPanelType.AlertPanel_Policy)]
    private static void Policy() => Ui.Push<AlertPanel_Policy>(UIPanelType.AlertPanel_Policy)!.Init(null);

    [Sample(UIPanelType.SKILLPROPDES_PANEL)]
    private static void Description() => Ui.Push<SkillPropDesPanel>(UIPanelType.SKILLPROPDES_PANEL)!.GetShowUI(Title, "UI_存档检测_版本不匹配".ToText());

    [Sample(UIPanelType.LOADING_PANEL)]
    private static void Loading() => Ui.ShowLoading();

    [Sample(UIPanelType.INTERLUDE_PANEL)]
    private static void Interlude() => Ui.PushPanel(UIPanelType.INTERLUDE_PANEL);

    [Sample]
    private static void Toasts() {
        // The offset and the plain style set this tip apart from the next one, which has the same
        // text but takes the defaults.
        Ui.ShowTip("UI_广告_无网络".ToText(), TipStyle.Plain, offsetY: 100);
        Ui.ShowTip("UI_广告_无网络".ToText());
    }

    [Sample(In = Stage.Run)]
    private static void FlyingCoins() => Ui.ShowGetResoure(ResourceType.Coin, 10);

    [Sample]
    private static void Developer(Screen screen) {
        // Set before the run starts, so that the run is built with it. The sample begins in the
        // menu and starts the run itself for this reason.
        GameManager.instance.noSDK = true;
        screen.StartRun();
        screen.Frames(3);
    }

    private static void Ask(UIPanelType type, string? text) {
        var alert = Ui.Push<AlertPanel>(type)!;
        // Both answers get the alert's own ClosePanel, so either one just closes it and nothing
        // else happens.
        alert.ShowAlert(alert.ClosePanel, alert.ClosePanel, text, Title);
    }
}
