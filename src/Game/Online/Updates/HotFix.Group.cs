namespace Lanternwood.Game;

// A pass for servers whose packages hold only what has changed: it lays every newer one over the tables in use. Nothing starts it.
partial class HotFix {
    private const float GroupReportDelay = 0.5f;

    /// <summary>The names of the files that the last such pass brought.</summary>
    public static List<string> LastUpdatedFiles { get; } = [];

    private static string BackupPath => CloudSavePath + "table_back/";

    public static void CheckToStartHotFix(HotFixStatusHandler hotFixStatusHandler) {
        if (!LocalVersion.IsAvailable) hotFixStatusHandler.Report(HotFixResult.Skip_LocalVersionUnavailable);
        else if (!Device.Online()) EndHotFixGroup(hotFixStatusHandler, HotFixResult.Skip_NetworkTrouble);
        else {
            hotFixStatusHandler.Report(HotFixResult.CheckUpdate);
            RequireCloudVersions(OnVersions);
        }

        void OnVersions(List<HotVersion>? versions) {
            if (TakeCloudVersion(versions?[^1] ?? new()) is { } skip) EndHotFixGroup(hotFixStatusHandler, skip);
            else FetchGroup(versions!.FindAll(static version => version > LocalVersion), hotFixStatusHandler);
        }
    }

    public static void UnzipIndexCloudFix(int index, HotVersion version, byte[] fileBytes, Action<bool> onFinished) =>
        Unzip(fileBytes, version, UnzipPathOf(index), onFinished);

    private static void FetchGroup(List<HotVersion> versions, HotFixStatusHandler handler) {
        handler.Report(HotFixResult.StartUpdate);
        ActionQueue.RunActionQueue(versions.Count, queue => {
            int index = queue.GetNowActionIndex();
            DownloadCloudFix(OnPackage, OnProgress, versions[index]);

            void OnProgress(DownloadProgress report) =>
                handler.Report(HotFixResult.InProgress, report with { downloadedFileCount = index, totalFileCount = versions.Count });

            void OnPackage(HttpResponse? response) {
                if (response?.Data is { Length: > 0 } package) UnzipIndexCloudFix(index, versions[index], package, OnUnzipped);
                else EndHotFixGroup(handler, DownloadFailure(response), index);
            }

            void OnUnzipped(bool isUnzipped) {
                if (isUnzipped && !queue.IsNowLastAction()) queue.RunNext();
                else EndHotFixGroup(handler, isUnzipped ? HotFixResult.Pass : HotFixResult.Skip_UnzipFailed, index + 1);
            }
        });
    }

    private static void EndHotFixGroup(HotFixStatusHandler handler, HotFixResult result, int folderCount = 0) => VekExtend.DelayCall(null, 0, () => {
        string oldVersion = LocalVersion.VersionName;
        string[] folders = [.. Enumerable.Range(0, folderCount).Select(UnzipPathOf)];
        if (result == HotFixResult.Pass && !TryLayOverTables(folders)) result = HotFixResult.Skip_CopyUnzipedFilesFailed;
        foreach (string folder in folders.Append(BackupPath)) TryDeleteFolder(folder);
        if (result == HotFixResult.Pass) {
            ReloadUpdatedFiles();
            VekExtend.DelayCall(null, GroupReportDelay,
                () => EventTracker.TrackEvent("HotFix", $"Update success from {oldVersion} to {LocalVersion.VersionName}"));
        }
        else TrackSkip(result);
        handler.Report(result);
    });

    private static bool TryLayOverTables(string[] folders) {
        if (!TryDeleteFolder(BackupPath)) return false;
        // Downloaded tables that are not in use are older than the built-in ones, and must not come back.
        if (LocalVersion.IsLocalVersionFromPersistentDataPath && !VekUtils.CopyDirectory(CloudUsePath, BackupPath, overwriteExisting: true))
            return false;
        List<string> copied = [];
        if (!folders.All(folder => VekUtils.CopyDirectory(folder, BackupPath, overwriteExisting: true, copied)) || !TryUseTablesIn(BackupPath))
            return false;
        LastUpdatedFiles.Clear();
        LastUpdatedFiles.AddRange(copied.Select(static file => Path.GetFileName(file)).Distinct());
        return true;
    }

    // What the bootstrap has read already.
    private static void ReloadUpdatedFiles() {
        if (WasUpdated("table_leaderboards")) VekGameService.ReloadLeaderboardInfos();
        if (WasUpdated("table_achievements")) VekGameService.ReloadAchievementInfos();

        static bool WasUpdated(string name) => LastUpdatedFiles.Exists(file => file.Contains(name));
    }

    private static string UnzipPathOf(int index) => $"{CloudSavePath}unzip{index}/";
}
