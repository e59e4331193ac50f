namespace Lanternwood.Game;

/// <summary>Codes that players redeem. There is no server to redeem them at yet.</summary>
public static class GiftCodeManager {
    public static void ReloadNeededSave() { }
    public static bool IsGiftCodeUsed(string code) => false;
    public static bool IsGiftCodeNameUsed(string giftName) => false;
}
