namespace Lanternwood.Game;

// Downloads of tables and of new versions. No server is asked yet, so there never are any.
partial class HotFix {
    public enum HotFixResult {
        NotStart = -10, CheckUpdate = -3, StartUpdate, InProgress, Pass, Skip_NetworkTrouble, Skip_LocalVersionUnavailable, Skip_CannotGetCloudVersion,
        Skip_CloudVersionLessThanLocal, Skip_CloudVersionEqualLocal, Skip_DownloadError, Skip_UnzipFailed, Skip_CopyUnzipedFilesFailed, Skip_UserCanceled,
    }

    public enum UpdateApkResult { Pass, Error_NoNet, Error_DownloadFail, Error_UserCancel, Downloading }

    public sealed record UpdateApkInfo(string versionKey, string updateNote, string updateUrl);

    public static void StartHotFix(Action<HotFixResult> onFinishedCallback, Action<float>? onDownloadProgress) => onFinishedCallback(HotFixResult.Skip_CloudVersionEqualLocal);
    public static void CancelHotFix() { }
    public static void CheckServerUpdateApkInfo(Action<UpdateApkInfo?> onResultCallback, int timeout) => onResultCallback(null);

    public static void UpdateApk(string apkVersionKey, string apkUpdateUrl, Action<UpdateApkResult> onResult, Action<float, long, long>? onProgress) =>
        onResult(UpdateApkResult.Error_NoNet);
}
