namespace Lanternwood.Game;

// After a replacement or a wipe saving stays off until the restart, so that the running game cannot overwrite the new files.
public static partial class VekGameService {
    /// <summary>With sign-in the login flow applies a download itself; it then asks for a restart and no result follows.</summary>
    /// <param name="isTooLate">Asked when the answer is there, see <see cref="GameLoginLogic.CheckToLogin"/>.</param>
    public static void UploadSave(Action<SyncCloudSaveQueryResult>? onFinishedCallback, bool autoSignInIfNeeded, Func<bool>? isTooLate = null) {
        if (!autoSignInIfNeeded) {
            GameLoginManager.SyncSave((result, text) => onFinishedCallback?.Invoke(SyncResultOf(result, text)), isGuest: false);
            return;
        }
        GameLoginLogic.CheckToLogin(outcome => {
            if (outcome != LoginOutcome.Uploaded) ReportSyncError("Upload save failed", isTracked: onFinishedCallback is not null);
            onFinishedCallback?.Invoke(outcome switch {
                LoginOutcome.Uploaded => SyncCloudSaveQueryResult.UploadSuccess,
                LoginOutcome.LoggedIn => SyncCloudSaveQueryResult.SyncFailed,
                _ => SyncCloudSaveQueryResult.SyncFailedByNotSignIn,
            });
        }, manualSignIfNeeded: true, isTooLate);
    }

    /// <summary>Applies the save that the channel's own sync has downloaded.</summary>
    public static void DownloadAndReplaceSave(Action<bool>? onFinishedCallback, bool autoSignInIfNeeded) {
        if (IsSignIn()) {
            var replaced = ReplaceSaveWithBytes(VekChannelManager.ReadLastDownloadedSaveThenDelete());
            if (!replaced.Key) EventTracker.TrackEvent("SyncDataError", replaced.Value);
            onFinishedCallback?.Invoke(replaced.Key);
        }
        else if (autoSignInIfNeeded) SignIn(silent: false, OnSignedIn);
        else Fail("Download save failed by not sign in", isTracked: false);

        void OnSignedIn(bool success) {
            if (success) DownloadAndReplaceSave(onFinishedCallback, autoSignInIfNeeded: false);
            else Fail("Download save failed by sign in failed", isTracked: onFinishedCallback is not null);
        }

        void Fail(string message, bool isTracked) {
            ReportSyncError(message, isTracked);
            onFinishedCallback?.Invoke(false);
        }
    }

    /// <summary>Whether the saves were replaced or wiped, and a message. A broken text changes nothing.</summary>
    public static UniPair<bool, string> ReplaceSaveWithString(string text) {
        if (text == ArchiveText.Wipe) return Replace(DataCoder.WipeUntilRestart, "Clear all save");
        int contentStart = text.IndexOf(ArchiveText.Separator) + 1;
        if (contentStart == 0) return NotReplaced("Download save failed by cannot get time from save");
        if (ArchiveText.ReadContent(text.AsSpan(contentStart)) is not { } bytes)
            return NotReplaced("Download save failed by convert to bytes failed");
        return ReplaceSaveWithBytes(bytes);
    }

    public static UniPair<bool, string> ReplaceSaveWithBytes(byte[]? bytes) {
        if (bytes is null or []) return NotReplaced("Download save failed by empty save");
        string copyName = VekUserInfo.IsSameSave(bytes) ? DataCoder.OutdatedFolderName : DataCoder.ReplacedFolderName;
        return Replace(() => DataCoder.ReplaceSavesFromSavedDataBytes(bytes, reloadKeysAfterReplace: false, copyName), "");
    }

    /// <summary>The played seconds at the head of a save text. Without a separator it is 0 and the index is left as it is.</summary>
    public static long GetTimeFromSaveStr(string? text, ref int contentStartIndex) {
        int separator = text?.IndexOf(ArchiveText.Separator) ?? -1;
        if (separator < 0) return 0;
        contentStartIndex = separator + 1;
        return text![..separator].TryParseTo<long>();
    }

    private static UniPair<bool, string> Replace(Action replace, string message) {
        try { replace(); }
        catch (Exception error) when (error is InvalidDataException or IOException) {
            return NotReplaced("Download save failed by " + error.Message);
        }
        return new(key: true, message);
    }

    private static UniPair<bool, string> NotReplaced(string message) {
        ReportSyncError(message, isTracked: false);
        return new(key: false, message);
    }

    private static SyncCloudSaveQueryResult SyncResultOf(GameLoginRequestResult result, string? text) => result switch {
        GameLoginRequestResult.Success when string.IsNullOrEmpty(text) => SyncCloudSaveQueryResult.UploadSuccess,
        GameLoginRequestResult.Success => SyncCloudSaveQueryResult.NeedDownload,
        GameLoginRequestResult.Error_NotLogin or GameLoginRequestResult.Error_Token => SyncCloudSaveQueryResult.SyncFailedByNotSignIn,
        _ => SyncCloudSaveQueryResult.SyncFailed,
    };

    private static void ReportSyncError(string message, bool isTracked) {
        PrintLog(message + ".");
        if (isTracked) EventTracker.TrackEvent("SyncDataError", message);
    }
}
