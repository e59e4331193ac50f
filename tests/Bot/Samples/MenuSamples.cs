/*
 * Shows the main menu and what is reached straight from it, such as settings, guide, feedback and
 * languages, and the start-up bar from the title stage. Samples that need a certain state write it
 * to the profile or a manager first, then refresh or open the page that reads it.
 */
namespace Lanternwood.Bot;

internal static class MenuSamples {
    /// <summary>A player some days in.</summary>
    [Sample(Wait = 0.7f)]
    private static void Menu() {
        var profile = UserDataManager.instance;
        profile.AddCoin(128_450);
        profile.AddDiamond(380);
        profile.AccountInfo.Value.accountLv = 12;
        // The maximum is read after the level is set. Multiplying first keeps whole-number
        // division from losing the share: a maximum of 100 gives 66, whereas 2 / 3 on its own
        // would be 0.
        profile.AccountInfo.Value.curExp = profile.AccountInfo.Value.maxExp * 2 / 3;
        profile.AccountInfo.Save();
        MainUI.instance!.ResetAccountInfo();
        MainUI.instance.energyClock.CutEnergy(5);
        profile.UnlockRole(PlayerRole.Elsa);
    }

    [Sample]
    private static void Settings(Screen screen) => screen.Tap("tabBar/settings");

    [Sample]
    private static void SettingsWithEverything(Screen screen) {
        DesktopChannel.Flags |= ChannelFlags.Forum | ChannelFlags.RateUs;
        // The flags were only just added, so the settings page has to be refreshed before it is
        // shown.
        SettingPanel.lastInstance!.RefreshShow();
        screen.Tap("tabBar/settings");
        screen.Tap("Settings/music/on");
    }

    [Sample(Root = "Canvas/guide", Wait = 0.9f)]
    private static void Guide() {
        GuideManager.instance!.nextGuide.Add("UnLockRole");
        GuideManager.instance.BeginNext();
    }

    [Sample(UIPanelType.FEED_BACK_PANEL)]
    private static void FeedBack() => UIManager.Instance.PushPanel(UIPanelType.FEED_BACK_PANEL);

    [Sample(UIPanelType.LANGUAGE_PANEL)]
    private static void Languages() => UIManager.Instance.PushPanel(UIPanelType.LANGUAGE_PANEL);

    [Sample(UIPanelType.OPENANIMATION_PANEL)]
    private static void Opening() => MainUI.instance!.ShowOpenAnimation();

    [Sample(In = Stage.Title, Wait = 2.4f)]
    private static void StartUpBar(Screen screen) {
        // Settles the user agreement beforehand, so that it doesn't stand in the way of the two
        // taps.
        SDKManager.DealUserAgreement();
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
    }
}
