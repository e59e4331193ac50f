namespace Lanternwood.Bot;

internal static class MenuSamples {
    /// <summary>A player some days in.</summary>
    [Sample(Wait = 0.7f)]
    private static void Menu() {
        var profile = UserDataManager.instance;
        profile.AddCoin(128_450);
        profile.AddDiamond(380);
        profile.AccountInfo.Value.accountLv = 12;
        profile.AccountInfo.Value.curExp = profile.AccountInfo.Value.maxExp * 2 / 3;
        MainUI.instance!.ResetAccountInfo();
        MainUI.instance.energyClock.CutEnergy(5);
        profile.UnlockRole(PlayerRole.Elsa);
    }

    [Sample]
    private static void Settings(Screen screen) => screen.Tap("tabBar/settings");
}
