namespace Lanternwood.Game;

// What the server switches on and off for the screens of the menu.
partial class GameManager {
    public bool isIOSAudit => VekServerArgs.Preset_IsIOSAudit();
    /// <summary>A build for those who run the game.</summary>
    public bool Is999Version() => VekServerArgs.Preset_IsManagerMode();
    public bool IsOpenBobbyTimeGift() => VekServerArgs.QueryLastSaveKeyValue<bool>("Thor Pack Hang");
    public bool IsOpenPushGame() => VekServerArgs.QueryLastSaveKeyValue<int>("Moregames") >= VekUserInfo.AppVersionNameCode;
    public bool UseNewGiftSys() => true;
    public string? GetLevelUpEquipActivity() => VekServerArgs.QueryLastSaveKeyValue<string>("PromotionActivities");
    public string? GetLevelUpEquipPrice() => VekServerArgs.QueryLastSaveKeyValue<string>("PromotionPrice");
    public bool IsVIPPromotion() => VekServerArgs.QueryLastSaveKeyValue<int>("VIPSwitch") == 1;
}
