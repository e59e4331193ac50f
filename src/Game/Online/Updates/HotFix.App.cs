using System.Text.RegularExpressions;

namespace Lanternwood.Game;

// A new version of the game itself: the offer, the download, and handing the file over. Only a signed file is kept.
partial class HotFix {
    /// <summary>Downloading is a report, not an end.</summary>
    public enum UpdateApkResult { Pass, Error_NoNet, Error_DownloadFail, Error_UserCancel, Downloading }

    public sealed record UpdateApkInfo(string versionKey, string updateNote, string updateUrl, string signature = "");

    private static readonly Rollout rollout = new(versionKey: "H-TUHCPFTV", percentKey: "H-LSCP", isInKey: "H-TUCTV");
    /// <summary>The version that lies in <see cref="UpdateApkPath"/>.</summary>
    private static readonly AutoSaveValue<string> lastDownloadApkKey = new("_HF_LDAK", "");
    private static bool isInUpdateApk;

    public static UpdateApkInfo? LastServerUpdateApkInfo { get; private set; }
    public static bool IsInCheckServerUpdateApkInfo { get; private set; }
    public static string UpdateApkPath => Device.DataFolder + "/UA/";

    private static string ApkDraftPath => Device.DataFolder + "/update_apk.tmp";

    public static void ReloadNeedSave() => lastDownloadApkKey.Save();

    /// <summary>Answers with the newer version that is offered to this install; with none if there is none or anything fails.</summary>
    public static void CheckServerUpdateApkInfo(Action<UpdateApkInfo?> onResultCallback, int timeout) {
        IsInCheckServerUpdateApkInfo = true;
        AdsManager.GetServerNotice(entry => {
            IsInCheckServerUpdateApkInfo = false;
            var offer = ReadOffer(entry ?? default);
            LastServerUpdateApkInfo = offer ?? LastServerUpdateApkInfo;
            onResultCallback(offer);
        }, timeout);
    }

    /// <param name="onProgress">Gets the share, the bytes so far and all bytes.</param>
    public static void UpdateApk(string apkVersionKey, string apkUpdateUrl,
        Action<UpdateApkResult> onResult, Action<float, ulong, ulong>? onProgress) =>
        StartUpdateApk(apkVersionKey, apkUpdateUrl, (result, report) => {
            if (result == UpdateApkResult.Downloading) onProgress?.Invoke(report.progress, report.downloadedBytes, report.totalBytes);
            else onResult(result);
        });

    /// <summary>Fetches the version, unless it is here already, and hands it over. Its signature is that of the last offer.</summary>
    public static void StartUpdateApk(string apkVersionKey, string apkUpdateUrl, Action<UpdateApkResult, DownloadProgress> onProgress) {
        DeleteApkDraft();
        if (apkVersionKey == GetLastDownloadApkKey()) {
            InstallLastDownloadApk();
            onProgress(UpdateApkResult.Pass, new(progress: 1));
        }
        else if (!SDKManager.IsNetworkAvailable()) onProgress(UpdateApkResult.Error_NoNet, new(progress: 0));
        else if (!AppVersionName().IsMatch(apkVersionKey)) onProgress(UpdateApkResult.Error_DownloadFail, new(progress: 0));
        else DownloadApk(apkVersionKey, apkUpdateUrl, onProgress);
    }

    /// <summary>None if no version lies ready.</summary>
    public static string? GetLastDownloadApkKey() {
        string key = lastDownloadApkKey.Value;
        if (key.Length == 0) return null;
        if (AppVersionName().IsMatch(key) && File.Exists(ApkPathOf(key))) return key;
        lastDownloadApkKey.Value = "";
        return null;
    }

    public static bool InstallLastDownloadApk() {
        if (GetLastDownloadApkKey() is not { } key) return false;
        SDKManager.InstallApk(ApkPathOf(key));
        return true;
    }

    public static void ClearDownloadApk() {
        lastDownloadApkKey.Value = "";
        TryDeleteFolder(UpdateApkPath);
        SafeFolder.TryCreateFolder(UpdateApkPath);
    }

    private static UpdateApkInfo? ReadOffer(ToleranceJsonData entry) {
        ToleranceJsonData details = Json.Parse(entry["dataaddress"].AsString);
        var offer = new UpdateApkInfo(entry["version"].AsString, details["ApkUpdateNote"].AsString,
            details["ApkUpdatePath"].AsString, details["Signature"].AsString);
        bool isComplete = AppVersionName().IsMatch(offer.versionKey) && offer.updateNote.Length > 0 && offer.updateUrl.Length > 0;
        return isComplete && rollout.Offers(offer.versionKey, details["Percent"]) ? offer : null;
    }

    private static void DownloadApk(string key, string url, Action<UpdateApkResult, DownloadProgress> onProgress) {
        isInUpdateApk = true;
        var report = new DownloadProgress(progress: 0);
        HttpSender.DefaultInstance.HttpGet(null, url, null, OnResponse, onDownloadProgress: OnRequestProgress, mostBytes: WebRequest.FileLimit);

        void OnRequestProgress(WebRequest request) {
            if (!isInUpdateApk) return;
            report = DownloadProgress.Of(request);
            onProgress(UpdateApkResult.Downloading, report);
        }

        void OnResponse(HttpResponse response) {
            if (!isInUpdateApk) return;
            isInUpdateApk = false;
            if (response.IsNetworkError) End(UpdateApkResult.Error_NoNet);
            else KeepApk(key, response,
                isKept => End(isKept && InstallLastDownloadApk() ? UpdateApkResult.Pass : UpdateApkResult.Error_DownloadFail));
        }

        void End(UpdateApkResult result) => onProgress(result, report);
    }

    /// <summary>Checks and writes the file on a worker. The version that was kept before goes only after that.</summary>
    private static void KeepApk(string key, HttpResponse response, Action<bool> onFinished) {
        var isGenuine = ReleaseSignature.CheckFor(ReleaseSignature.App, key, LastServerUpdateApkInfo?.signature ?? "");
        string draft = ApkDraftPath, dataFolder = Device.DataFolder;
        response.IsRetainRequest = true;
        Worker.Run(Write, isWritten => {
            response.DisposeRequest();
            if (isWritten) ClearDownloadApk();
            bool isKept = isWritten && TryOnDisk(() => File.Move(draft, ApkPathOf(key), overwrite: true));
            if (isKept) lastDownloadApkKey.Value = key;
            else DeleteApkDraft();
            onFinished(isKept);
        });

        bool Write() => response.Data is { Length: > 0 } file && isGenuine(file)
            && Disk.HasRoomFor(file.Length, dataFolder) && TryOnDisk(() => File.WriteAllBytes(draft, file));
    }

    private static void DeleteApkDraft() => TryOnDisk(static () => File.Delete(ApkDraftPath));
    private static string ApkPathOf(string key) => UpdateApkPath + key + ".apk";

    // The version becomes a file name: digits and dots, and perhaps a build letter.
    [GeneratedRegex(@"\A[0-9][0-9.]*[A-Za-z]*\z")]
    private static partial Regex AppVersionName();
}
