namespace Lanternwood.Game;

/// <summary>Keeps the player's data at the studio's own server, once there is one.</summary>
public static class CorvaneLogin {
    public static void Init() { }
    public static void ReloadNeededSave() { }

    public static void SendDailyLogin() { }
    public static void SendInitiativeAdsCount() { }
    public static void SendClickAdsCount() { }
    public static void SendRateUs() { }
}
