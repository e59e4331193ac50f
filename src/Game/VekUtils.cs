using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Lanternwood.Game;

/// <summary>Brings the services up, once for each run and in an order that they rely on.</summary>
public static partial class VekUtils {
    private const string GameDataSaveKey = "_VU_HGDS";
    private static readonly AutoSaveValue<int> lastSaveDataVersion = new("_VU_LSDV");

    public static bool IsInit { get; private set; }
    public static int ThisVersionNameIntValue => ConvertVersionNameToVersionCode(Device.Version);
    /// <summary>The engine's real time when the game had started.</summary>
    public static float ThisGameStartUnscaledTime { get; private set; }
    /// <summary>All services are up.</summary>
    public static event Action? OnPostInitEvent;

    public static float PerFrameDeltaTime => PerFrameCallbacker.PerFrameDeltaTime;
    public static double TotalPlayedTime => PerFrameCallbacker.TotalPlayedTime;
    public static float ThisGameElapsed => PerFrameCallbacker.ThisGameElapsed;

    /// <summary>Of the game that used the save last. Five digits or more are cut as in a version's code.</summary>
    private static int SavedVersionCode => lastSaveDataVersion.Value > 9999 ? lastSaveDataVersion.Value / 100 : lastSaveDataVersion.Value;

    public static void Init() {
        if (IsInit) return;
        IsInit = true;
        VekInitArgs.Init();
        _ = PerFrameCallbacker.Instance;

        DataCoder.Init();
        // The title will refuse this save; until then the services must not write to it.
        if (SavedVersionCode > ThisVersionNameIntValue) DataCoder.enableSave = false;
        DayImpression.Init();
        WebTime.Init();
        HotFix.Init();
        SDKManager.Init();
        // Before analytics: the mark that they leave tells an old install from a new one.
        PlayerImpression.Init();
        EventTracker.Init();
        CountryControl.Init();
        StaticText.Init();
        EnergyManager.Init();
        VekGameService.Init();
        AdsPlatformTool.Init();
        FacebookLogin.Init();
        CorvaneTracker.Init();
        CorvaneLogin.Init();
        ChannelLoginManager.Init();
        GameLoginManager.Init();
        VekUserInfo.Init();
        VekCondition.Init();
        NoticeManager.Init();

        OnPostInitEvent?.Invoke();
        OnPreGameStart();
        VekExtend.DelayCall(null, 0.03f, OnPostGameStart, isAffectOnTimeScale: true);
        SaveDataCacheToLocal();
    }

    /// <summary>Reads everything saved again, after the save was replaced.</summary>
    public static void ReloadNeededSave() {
        DataCoder.enableSave = true;
        DataCoder.ReloadInternalKeys();
        WebTime.ResaveNeededSave();
        PerFrameCallbacker.ReloadNeededSave();
        DayImpression.ReloadNeededSave(resetSaveFirst: true);
        SDKManager.ReloadNeededSave();
        PlayerImpression.ReloadNeededSave(resetSaveFirst: true);
        EventTracker.ReloadNeededSave(resetSaveFirst: true);
        EnergyManager.ReloadNeededSave();
        VekGameService.ReloadNeededSave();
        AdsManager.ReloadNeededSave();
        FacebookLogin.ReloadNeededSave();
        CorvaneTracker.ReloadNeededSave();
        CorvaneLogin.ReloadNeededSave();
        GameLoginManager.ReloadNeededSave();
        VekUserInfo.ReloadNeededSave();
        NoticeManager.ReloadNeededSave();
        GiftCodeManager.ReloadNeededSave();
        HotFix.ReloadNeedSave();
        VekServerArgs.ReloadNeededSave();
    }

    public static void SaveDataCacheToLocal() {
        WebTime.SaveLastWebTime();
        PerFrameCallbacker.SaveTotalPlayedTime();
        DataCoder.CheckDirtyToSaveKeys();
    }

    public static void SetGameStopWatchPause(bool isPause) => PerFrameCallbacker.Instance.SetGameStopWatchPause(isPause);

    public static bool LoadAndGetIfHasGameDataSaveEnabled() => DataCoder.LoadValue<bool>(GameDataSaveKey);
    public static void SetGameDataSaveEnabled() => DataCoder.SaveValue(GameDataSaveKey, true);

    /// <summary>The game has no editor mode.</summary>
    public static bool IsRunInEditor() => false;
    public static bool IsDebugMode() => VekServerArgs.Preset_IsDebugMode();

    /// <summary>The digits of a version in one number: 1.0.5 is 105. It grows with the version as long as every part is one digit.</summary>
    public static int ConvertVersionNameToVersionCode(string versionName) {
        string digits = string.Concat(versionName.Where(char.IsAsciiDigit)).TrimStart('0');
        int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out int code);
        return code >= 10000 ? code / 100 : code;
    }

    /// <summary>False when a newer game has used this save. Otherwise the save is now this version's.</summary>
    public static bool IsSaveMatchThisVersion() {
        if (SavedVersionCode > ThisVersionNameIntValue) return false;
        if (lastSaveDataVersion.Value != ThisVersionNameIntValue) lastSaveDataVersion.Value = ThisVersionNameIntValue;
        return true;
    }

    /// <summary>Picks this channel's value out of "Huawei:5;Default:3"; a text without a fitting part stays as it is.</summary>
    public static void SplitAndSetChannelString(ref string channelString) {
        if (!channelString.Contains(':')) return;
        string channel = SDKManager.GetPlatformChannel();
        string? fallback = null;
        foreach (string piece in channelString.Split(';', StringSplitOptions.RemoveEmptyEntries)) {
            var parts = piece.Split(':', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length != 2) continue;
            if (parts[0] == channel) {
                channelString = parts[1];
                return;
            }
            if (parts[0] == "Default") fallback = parts[1];
        }
        channelString = fallback ?? channelString;
    }

    /// <summary>32 lower-case hexadecimal digits. Servers expect this digest in their signatures.</summary>
    public static string GetMD5(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));

    /// <summary>Copies a folder with all below it. A folder that does not exist is no failure: there is nothing to copy.</summary>
    public static bool CopyDirectory(string sourcePath, string destinationPath, bool overwriteExisting, List<string>? successCopyFiles = null) {
        if (!Directory.Exists(sourcePath)) return true;
        try {
            Directory.CreateDirectory(destinationPath);
            foreach (string file in Directory.GetFiles(sourcePath)) {
                string copy = Path.Combine(destinationPath, Path.GetFileName(file));
                if (!overwriteExisting && File.Exists(copy)) continue;
                File.Copy(file, copy, overwriteExisting);
                successCopyFiles?.Add(file);
            }
            return Directory.GetDirectories(sourcePath)
                .All(folder => CopyDirectory(folder, Path.Combine(destinationPath, Path.GetFileName(folder)), overwriteExisting, successCopyFiles));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return false; }
    }

    private static void OnPreGameStart() {
        float delay = VekInitArgs.GetValue("AutoManageDisableLogDelay").AsFloat;
        if (delay > 0) EnableAutoManageDisableLog(delay);
    }

    private static void OnPostGameStart() {
        ThisGameStartUnscaledTime = Time.Real;
        SDKManager.RemoveSplash();
        SDKManager.OnEngineStart();
    }
}
