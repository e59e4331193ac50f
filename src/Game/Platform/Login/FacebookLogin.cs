namespace Lanternwood.Game;

/// <summary>A login that is switched off in this game: it answers everything with "not available".</summary>
public static class FacebookLogin {
    private static readonly UniPair<string, string?> savedEmail = new("_FB_EMAIL", null);

    public static event Action<bool>? OnLoginResultEvent, OnGetUserEmailEvent;

    public static bool IsInit => false;
    public static bool IsLogin => false;
    public static string? UserId => null;
    public static string? Email => null;
    public static bool IsEmailAvailable => false;

    public static void Init() => ReloadNeededSave();

    public static void ReloadNeededSave() {
        savedEmail.Value = null;
        savedEmail.Load();
    }

    public static void LogIn() {
        Log.Message("FacebookLogin: Login failed.");
        GetEmailFromFacebook();
        OnLoginResultEvent?.Invoke(false);
    }

    public static void LogOut() { }
    public static void GetEmailFromFacebook() => OnGetUserEmailEvent?.Invoke(false);
}
