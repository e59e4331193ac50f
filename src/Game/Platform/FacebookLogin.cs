namespace Lanternwood.Game;

/// <summary>The e-mail address that an older version may have saved with a login.</summary>
public static class FacebookLogin {
    public static string? Email { get; private set; }

    public static void Init() => ReloadNeededSave();
    public static void ReloadNeededSave() => Email = DataCoder.LoadValue<string>("_FB_EMAIL");
}
