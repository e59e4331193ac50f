using System.Text.RegularExpressions;

namespace Lanternwood.Game;

// The start-up's pass: the version list, one package, unpacking it, and the swap of the folders. A pass that fails changes nothing.
partial class HotFix {
    public enum HotFixResult {
        NotStart = -10, CheckUpdate = -3, StartUpdate, InProgress, Pass,
        Skip_NetworkTrouble, Skip_LocalVersionUnavailable, Skip_CannotGetCloudVersion,
        Skip_CloudVersionLessThanLocal, Skip_CloudVersionEqualLocal, Skip_DownloadError,
        Skip_UnzipFailed, Skip_CopyUnzipedFilesFailed, Skip_UserCanceled,
    }

    private const int VersionListTimeout = 5, NoTimeout = -1;

    /// <summary>Stays set for the rest of the run.</summary>
    private static bool cancelFlag;

    /// <summary>The last version that was found on the server.</summary>
    public static HotVersion CloudVersion { get; private set; } = new();
    /// <summary>Where a package is unpacked before it replaces the downloaded tables.</summary>
    public static string CloudUnzipPath => CloudSavePath + "unzip/";

    private static string Server => SDKManager.SDKSettings.HotFixServer;
    /// <summary>The old tables wait here during a swap.</summary>
    private static string ReplacedPath => CloudSavePath + "table_old/";

    /// <summary>Fetches newer tables if there are any. Answers exactly once; the progress, 0 to 1, is that of the download alone.</summary>
    public static void StartHotFix(Action<HotFixResult> onFinishedCallback, Action<float>? onDownloadProgress) {
        if (!LocalVersion.IsAvailable) onFinishedCallback(HotFixResult.Skip_LocalVersionUnavailable);
        else if (!Device.Online()) End(HotFixResult.Skip_NetworkTrouble);
        else RequireCloudVersion(OnVersion);

        void OnVersion(HotVersion version) {
            if (TakeCloudVersion(version) is { } skip) End(skip);
            else DownloadCloudFix(OnPackage, report => onDownloadProgress?.Invoke(report.progress));
        }

        void OnPackage(HttpResponse? response) {
            if (response?.Data is { Length: > 0 } package)
                UnzipCloudFix(package, isUnpacked => End(isUnpacked ? HotFixResult.Pass : HotFixResult.Skip_UnzipFailed));
            else End(DownloadFailure(response));
        }

        void End(HotFixResult result) => EndHotFix(onFinishedCallback, result);
    }

    /// <summary>Ends a pass that waits for the server. One that is unpacking goes on.</summary>
    public static void CancelHotFix() => cancelFlag = true;

    /// <summary>The listed versions for this build, the oldest first; none if there are none or the list does not come.</summary>
    public static void RequireCloudVersions(Action<List<HotVersion>?> onFinished) {
        if (Server.Length == 0) {
            onFinished(null);
            return;
        }
        GetUnlessCancelled("CheckRequireCloudVersion", "VersionsController.txt",
            VersionListTimeout, WebRequest.UsualLimit, onProgress: null, response => {
                var versions = ReadVersionList(response?.Text ?? "");
                onFinished(versions.Count > 0 ? versions : null);
            });
    }

    /// <summary>The oldest listed version, so a server should list only its newest. One that is not available if there is none.</summary>
    public static void RequireCloudVersion(Action<HotVersion> onFinished) => RequireCloudVersions(versions => onFinished(versions?[0] ?? new()));

    /// <summary>Answers with none when it is cancelled.</summary>
    public static void DownloadCloudFix(Action<HttpResponse?> onFinished, Action<DownloadProgress>? onDownloadProgress,
        HotVersion? downloadVersion = null, int timeout = NoTimeout) =>
        GetUnlessCancelled("CheckDownloadCloudFix", (downloadVersion ?? CloudVersion).VersionName + ".kpd",
            timeout, WebRequest.DataLimit, onDownloadProgress, onFinished);

    public static void UnzipCloudFix(byte[] fileBytes, Action<bool> onFinished) => Unzip(fileBytes, CloudVersion, CloudUnzipPath, onFinished);

    /// <summary>Puts the unpacked tables in use if the result is Pass, and reports how the pass has ended.</summary>
    public static void EndHotFix(Action<HotFixResult> onFinished, HotFixResult result) => VekExtend.DelayCall(null, 0, () => {
        string oldVersion = LocalVersion.VersionName;
        if (result == HotFixResult.Pass && !TryUseTablesIn(CloudUnzipPath)) result = HotFixResult.Skip_CopyUnzipedFilesFailed;
        if (result == HotFixResult.Pass) EventTracker.TrackEvent("HotFix", $"Update from {oldVersion} to {CloudVersion.VersionName}");
        else {
            // What a failed pass has unpacked would take the room that the next save needs.
            TryDeleteFolder(CloudUnzipPath);
            TrackSkip(result);
        }
        onFinished(result);
    });

    // A line is "MAJOR:VERSION:SIGNATURE". The version goes into an address, so it must be digits and dots.
    private static List<HotVersion> ReadVersionList(string list) {
        string major = $"{LocalVersion.LeftVersionNumber}";
        return [.. list.Split('\r', '\n')
            .Select(static line => line.Split(':'))
            .Where(fields => fields.Length > 1 && fields[0] == major && TableVersionName().IsMatch(fields[1]))
            .Select(static fields => new HotVersion { VersionName = fields[1], Signature = fields.ElementAtOrDefault(2) ?? "" })
            .OrderBy(static version => version.RightVersionNumber)];
    }

    /// <summary>Notes the server's version, and answers why it is not to be fetched; none if it is.</summary>
    private static HotFixResult? TakeCloudVersion(HotVersion version) {
        if (!version.IsAvailable) return cancelFlag ? HotFixResult.Skip_UserCanceled : HotFixResult.Skip_CannotGetCloudVersion;
        CloudVersion = version;
        if (version > LocalVersion) return null;
        return version == LocalVersion ? HotFixResult.Skip_CloudVersionEqualLocal : HotFixResult.Skip_CloudVersionLessThanLocal;
    }

    private static HotFixResult DownloadFailure(HttpResponse? response) =>
        response is null ? HotFixResult.Skip_UserCanceled : HotFixResult.Skip_DownloadError;

    /// <summary>Answers once: with the response, or with none as soon as the pass is cancelled.</summary>
    private static void GetUnlessCancelled(string pollName, string file, int timeout, int mostBytes,
        Action<DownloadProgress>? onProgress, Action<HttpResponse?> onFinished) {
        bool isWaiting = true;
        PerFrameCallbacker.Instance.Schedule(pollName, _ => {
            if (cancelFlag) Finish(null);
            return isWaiting;
        });
        if (!isWaiting) return;
        HttpSender.DefaultInstance.HttpGet(null, Server + file, null,
            response => Finish(cancelFlag ? null : response), timeout, onDownloadProgress: request => {
                if (cancelFlag) request.Abort();
                else onProgress?.Invoke(DownloadProgress.Of(request));
            }, mostBytes: mostBytes);

        void Finish(HttpResponse? response) {
            if (!isWaiting) return;
            isWaiting = false;
            onFinished(response);
        }
    }

    /// <summary>On a worker. Fails too for a package that is not signed although a public key is set, or is another version's.</summary>
    private static void Unzip(byte[] package, HotVersion version, string folder, Action<bool> onFinished) {
        var isGenuine = ReleaseSignature.HasPublicKey
            ? ReleaseSignature.CheckFor(ReleaseSignature.Tables, version.VersionName, version.Signature)
            : static _ => true;
        Worker.Run(() => isGenuine(package), isSigned => {
            if (!isSigned) Log.Warning($"HotFix: the tables {version.VersionName} have no valid signature");
            bool canUnzip = isSigned && TryDeleteFolder(folder) && Disk.HasRoomFor(package.Length, Device.DataFolder);
            if (canUnzip) SimpleZipUtility.UnzipFileInThread(package, folder, OnUnzipped, ServiceSettings.Key("PackagePassword"));
            else onFinished(false);
        });

        void OnUnzipped(bool isUnzipped) => onFinished(isUnzipped && VersionInFolder(folder) == version);
    }

    /// <summary>Makes a folder the tables of <see cref="CloudVersion"/>. The old ones are only moved aside until the new ones are in place.</summary>
    private static bool TryUseTablesIn(string folder) {
        bool hasOld = Directory.Exists(CloudUsePath);
        if (!TryDeleteFolder(ReplacedPath) || (hasOld && !TryMoveFolder(CloudUsePath, ReplacedPath))) return false;
        if (!TryMoveFolder(folder, CloudUsePath)) {
            if (hasOld) TryMoveFolder(ReplacedPath, CloudUsePath);
            return false;
        }
        TryDeleteFolder(ReplacedPath);
        LocalVersion.VersionName = CloudVersion.VersionName;
        LocalVersion.IsLocalVersionFromPersistentDataPath = true;
        CountryControl.ReloadCountrySets();
        // New rows may name new texts.
        StaticText.Reload();
        return true;
    }

    /// <summary>False, with a warning, if the disk refuses the work.</summary>
    private static bool TryOnDisk(Action work) {
        try {
            work();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
            Log.Warning("HotFix: " + error.Message);
            return false;
        }
    }

    private static bool TryDeleteFolder(string folder) => !Directory.Exists(folder) || TryOnDisk(() => Directory.Delete(folder, recursive: true));

    private static bool TryMoveFolder(string from, string to) =>
        TryOnDisk(() => Directory.Move(Path.TrimEndingDirectorySeparator(from), Path.TrimEndingDirectorySeparator(to)));

    private static void TrackSkip(HotFixResult result) =>
        EventTracker.TrackEvent("HotFix",
            $"Skip by {result} | Local {LocalVersion.VersionName} | Persistent {LocalVersion.IsLocalVersionFromPersistentDataPath}");

    [GeneratedRegex(@"\A[0-9][0-9.]*\z")]
    private static partial Regex TableVersionName();
}
