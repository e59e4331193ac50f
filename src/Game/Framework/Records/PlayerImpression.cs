namespace Lanternwood.Game;

/// <summary>
/// Decides, once for each install, which one-time hints a player gets. New players get those for new players; who played
/// before a hint existed gets those for old ones.
/// </summary>
public static class PlayerImpression {
    private static readonly AutoSaveValue<bool> isFirstLaunch = new("_NI_IFL");
    private static readonly AutoSaveValue<int> firstLaunchTableVersion = new("_NI_FLTV"),
        currentImpressionTableVersion = new("_NI_CITV"), lastImpressionTableVersion = new("_NI_LITV");

    private static SingleDynamicGroup<PlayerImpressionInfo> Flags => SingleDynamicGroup<PlayerImpressionInfo>.Instance;

    public static void Init() {
        if (StaticGroup<PlayerImpressionStaticInfo>.Reload()) Flags.Reload<PlayerImpressionStaticInfo>();
        ReloadNeededSave(resetSaveFirst: true);
    }

    /// <summary>The hint is meant for this player and was not shown yet.</summary>
    public static bool CanImpressPlayerFlag(string impressionName) => Flags.GetInfoById(impressionName) is { CanImpression: true };

    public static void ImpressPlayerFlag(string impressionName) => Flags.GetInfoById(impressionName)?.Impress();

    public static void ReloadNeededSave(bool resetSaveFirst) {
        if (resetSaveFirst) {
            isFirstLaunch.Reload(false);
            firstLaunchTableVersion.Reload(0);
            currentImpressionTableVersion.Reload(0);
            lastImpressionTableVersion.Reload(0);
        }
        // Analytics mark an install at their first start, which comes after this one: with the mark it has played before.
        if (!DataCoder.HasKey(isFirstLaunch.Key) && DataCoder.HasKey("_ET_ISF")) isFirstLaunch.Value = false;
        bool isNew = !DataCoder.HasKey(isFirstLaunch.Key);
        if (isNew) {
            isFirstLaunch.Value = true;
            currentImpressionTableVersion.Value = HotFix.LocalVersion.LeftVersionNumber;
            firstLaunchTableVersion.Value = currentImpressionTableVersion.Value;
        }
        else if (isFirstLaunch.Value) isFirstLaunch.Value = false;

        var meant = isNew ? PlayerImpressionType.NewPlayerImpression : PlayerImpressionType.OldPlayerImpression;
        foreach (var flag in Flags.StrIdInfos.Values) {
            var type = flag.StaticInfo.impressionType;
            if (!flag.HasDealPlayerFlag && type != PlayerImpressionType.Disable) flag.DealPlayerFlag(type == meant);
        }
    }

    public static int GetFirstImpressionTableVersion() => firstLaunchTableVersion.Value;
    public static int GetCurrentImpressionTableVersion() => currentImpressionTableVersion.Value;
    public static int GetLastImpressionTableVersion() => lastImpressionTableVersion.Value;

    public static void ImpressCurrentTableVersion() {
        int inUse = HotFix.LocalVersion.LeftVersionNumber;
        if (currentImpressionTableVersion.Value >= inUse) return;
        lastImpressionTableVersion.Value = currentImpressionTableVersion.Value;
        currentImpressionTableVersion.Value = inUse;
    }
}
