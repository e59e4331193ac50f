namespace Lanternwood.Game;

public enum SyncCloudSaveQueryResult { SyncFailed, SyncFailedByNotSignIn, UploadSuccess, NeedDownload }
