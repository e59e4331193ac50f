namespace Lanternwood.Game;

/// <summary>The player's account: logs in to the channel and then to the publisher, knows whose the local save is, and uploads it.</summary>
public static class GameLoginManager {
    public const string RefreshEvent = "GameLoginRefresh";
    private const string TokenKey = "_GLM-TK";

    public static readonly AutoSaveValue<string?> firstSavedUserID = new("GLM_LSUI", "");
    private static readonly AutoSaveValue<UserGraph?> localUser = new("_GLM-LU");
    private static readonly AutoSaveValue<bool> isLogin = new("GLM_IL");
    /// <summary>The save's account is that of the built-in services, which no server knows.</summary>
    private static readonly AutoSaveValue<bool> isBoundToBuiltIn = new("GLM_LSBI");
    private static bool isInit;

    public static event Action<bool, string?>? OnLoginResultEvent;

    public static UserGraph? LocalUser {
        get => localUser.Value;
        set => localUser.Value = value;
    }

    /// <summary>Kept behind the address of the server that gave it. With any other server it is empty.</summary>
    public static string Token {
        get => DeviceSecrets.Get(TokenKey) is var saved && saved.StartsWith(TokenOwner, StringComparison.Ordinal) ? saved[TokenOwner.Length..] : "";
        set => DeviceSecrets.Set(TokenKey, TokenOwner + value);
    }

    public static bool IsLogin {
        get => isLogin.Value && Token.Length > 0;
        set => isLogin.Value = value;
    }

    public static bool IsInLoginOrOut { get; private set; }
    /// <summary>The local save belongs to no account yet, or to none that the server could know.</summary>
    public static bool IsGuestSave => string.IsNullOrEmpty(firstSavedUserID.Value) || (isBoundToBuiltIn.Value && !ServiceSettings.IsBuiltIn);
    /// <summary>The local save belongs to the account that logged in last. The built-in services have one user, so every save is his.</summary>
    public static bool IsOwnSave => ServiceSettings.IsBuiltIn || (LocalUser is { } user && user.userID == (firstSavedUserID.Value ?? ""));

    private static string TokenOwner => NubiroLoginManager.Server + " ";

    public static void Init() {
        if (isInit) return;
        isInit = true;
        ChannelLoginManager.OnLoginResultEvent += OnChannelLoginResult;
    }

    public static void LogIn(int type) {
        if (IsInLoginOrOut) return;
        IsInLoginOrOut = true;
        if (SDKManager.IsNetworkAvailable()) ChannelLoginManager.LogIn(type);
        else OnChannelLoginResult(success: false, "No Network");
    }

    public static void LogOut() { }

    public static void CheckHeartBeat(Action<GameLoginRequestResult, string?> onResult) {
        if (FailsAtOnce(onResult)) return;
        NubiroLoginManager.Heartbeat(_ => onResult(GameLoginRequestResult.Success, ""), error => onResult(error, ""));
    }

    /// <summary>
    /// Uploads the save as it is now. Success comes with the text that the caller is to apply: empty when the upload stands, "0" to
    /// wipe, or the server's save.
    /// </summary>
    public static void SyncSave(Action<GameLoginRequestResult, string?> onResult, bool isGuest) {
        if (FailsAtOnce(onResult)) return;
        // A save without an owner is a guest's whatever the caller says: as a stranger's, an empty account would wipe it.
        isGuest |= IsGuestSave;
        long playedSeconds = (long)VekUtils.TotalPlayedTime;
        long version = ArchiveVersion(isGuest, playedSeconds);
        var readStore = DataCoder.SnapshotSavedDataBytes();
        // It stays a guest's until the server has answered.
        if (isGuest) BindSaveTo(null);
        Worker.Run(() => readStore() is { Length: > 0 } bytes ? ArchiveText.Write(playedSeconds, bytes) : null, archive => {
            const string NoBytes = "Upload save failed by can not create save data bytes";
            if (archive is not null) {
                NubiroLoginManager.CommitArchive(archive, version, OnCommitted, error => onResult(error, ""));
                return;
            }
            Log.Warning("GameLoginManager: " + NoBytes);
            onResult(GameLoginRequestResult.Error_Other, NoBytes);
        });

        void OnCommitted(string text) {
            bool isKnownToServer = isGuest && IsEarlierCopy(text);
            if (isGuest && (text.Length == 0 || isKnownToServer)) BindSaveTo(LocalUser);
            if (isKnownToServer) SyncSave(onResult, isGuest: false);
            else onResult(GameLoginRequestResult.Success, text);
        }
    }

    /// <summary>Writes the login into the store, also while saving is off after a cloud save has replaced it.</summary>
    public static void ForcedSaveUserInfo(bool reloadAllKeys) {
        // Read first: the replaced store may hold another login, or none.
        var user = LocalUser;
        bool loggedIn = IsLogin;
        DataCoder.SaveForced(reloadAllKeys, () => {
            IsLogin = loggedIn;
            LocalUser = user;
            if (user is not null) BindSaveTo(user);
        });
    }

    public static void ReloadNeededSave() => ForcedSaveUserInfo(reloadAllKeys: false);

    /// <summary>Makes the local save an account's; with none, a guest's.</summary>
    public static void BindSaveTo(UserGraph? user) {
        firstSavedUserID.Value = user?.userID ?? "";
        isBoundToBuiltIn.Value = user is not null && ServiceSettings.IsBuiltIn;
    }

    private static long ArchiveVersion(bool isGuest, long playedSeconds) {
        if (LocalUser is null || !(IsGuestSave || IsOwnSave)) return ArchiveText.StrangerVersion;
        return isGuest ? ArchiveText.GuestVersion : Math.Max(playedSeconds, ArchiveText.GuestVersion + 1);
    }

    /// <summary>The server's save is this one as it was before: it had arrived there, and the answer was lost.</summary>
    private static bool IsEarlierCopy(string archive) {
        int contentStart = 0;
        long playedSeconds = VekGameService.GetTimeFromSaveStr(archive, ref contentStart);
        return contentStart > 0 && playedSeconds <= VekUtils.TotalPlayedTime
            && ArchiveText.ReadContent(archive.AsSpan(contentStart)) is { } store && VekUserInfo.IsSameSave(store);
    }

    private static bool FailsAtOnce(Action<GameLoginRequestResult, string?> onResult) {
        if (IsLogin && SDKManager.IsNetworkAvailable()) return false;
        onResult(IsLogin ? GameLoginRequestResult.Error_Network : GameLoginRequestResult.Error_NotLogin, null);
        return true;
    }

    private static void OnChannelLoginResult(bool success, string? message) {
        if (!success || ChannelLoginManager.LocalUser is not { } user) OnLoginResult(success: false, message);
        else NubiroLoginManager.Login(user, static id => OnLoginResult(success: true, id), static failure => OnLoginResult(success: false, failure));
    }

    private static void OnLoginResult(bool success, string? message) {
        IsInLoginOrOut = false;
        if (success) {
            LocalUser = new UserGraph {
                userID = NubiroLoginManager.userId,
                nickName = NubiroLoginManager.name,
                imageUrl = NubiroLoginManager.imgUrl,
            };
            // Also for its own account: an older save does not say yet whether that is the built-in services'.
            if (IsGuestSave || firstSavedUserID.Value == LocalUser.userID) BindSaveTo(LocalUser);
            Token = NubiroLoginManager.token;
        }
        IsLogin = success;
        OnLoginResultEvent?.Invoke(success, message);
        VekExtend.SendEvent(null, RefreshEvent);
    }
}
