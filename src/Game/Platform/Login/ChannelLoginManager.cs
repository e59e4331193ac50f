namespace Lanternwood.Game;

/// <summary>The first step of every login: waits for the channel to start, and asks it who the player is.</summary>
public static class ChannelLoginManager {
    private static UserGraph? localUser;

    public static event Action<bool>? OnInitResultEvent;
    public static event Action<bool, string?>? OnLoginResultEvent;

    public static bool IsInInit { get; private set; }
    public static bool IsInit { get; private set; }
    public static bool IsInLoginOrOut { get; private set; }
    public static bool IsLogin => IsInit && VekChannelManager.IsLogIn();
    public static UserGraph? LocalUser => IsLogin ? localUser : null;

    public static void Init() {
        if (IsInInit || IsInit) return;
        IsInInit = true;
        VekChannelManager.NativeInit();
        VekChannelManager.WaitInitFinished(static () => {
            IsInInit = false;
            IsInit = true;
            OnInitResultEvent?.Invoke(true);
        });
    }

    /// <param name="type">Not passed on: the channel chooses the kind of login itself.</param>
    public static void LogIn(int type, Action<bool>? extraOnResultCall = null) {
        if (IsInLoginOrOut) return;
        IsInLoginOrOut = true;
        if (IsInit) {
            VekChannelManager.LogIn((result, message) => OnLoginResult(result == 0, message, extraOnResultCall));
            return;
        }
        Init();
        OnLoginResult(success: false, "Not init", extraOnResultCall);
    }

    public static void LogOut() {
        if (!IsInLoginOrOut) VekChannelManager.LogOut();
    }

    private static void OnLoginResult(bool success, string? message, Action<bool>? extraOnResultCall) {
        IsInLoginOrOut = false;
        if (success && !TryStoreUser(message)) {
            success = false;
            message = "Parse user info fail";
        }
        OnLoginResultEvent?.Invoke(success, message);
        extraOnResultCall?.Invoke(success);
    }

    private static bool TryStoreUser(string? message) {
        if (message?.Split(VekChannelManager.ChannelEventDelims) is not [{ Length: > 0 } id, var nickname, var picture, ..]) return false;
        localUser = new UserGraph {
            userID = id,
            oriUserID = id.Replace(SDKManager.GetPlatformChannel() + "-", ""),
            nickName = nickname,
            imageUrl = picture,
        };
        return true;
    }
}
