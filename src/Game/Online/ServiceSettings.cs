namespace Lanternwood.Game;

/// <summary>
/// The servers' addresses and keys, none of which ship with the game. They come from services.ini in the data folder; while that
/// names no addresses, the built-in services answer and bring their own.
/// </summary>
public static class ServiceSettings {
    public const string FileName = "services.ini";
    private const string AddressSection = "Addresses";

    private static ToleranceJsonData own, builtIn;

    /// <summary>Requests do not leave the program.</summary>
    public static bool IsBuiltIn => !builtIn.HasError;

    public static void Init(OpenServices? openBuiltIn) {
        own = IniReader.ReadFromFile(Path.Combine(Device.DataFolder, FileName), StringSplitOptions.TrimEntries)?.keyValues ?? default;
        if (own[AddressSection].IsMap) {
            // A server on this machine needs no network.
            if (Uri.TryCreate(Address("Account"), UriKind.Absolute, out var server) && server.IsLoopback) Device.Online = static () => true;
            return;
        }
        Device.Online = static () => IsBuiltIn;
        if (openBuiltIn is null) return;
        var (handler, settings) = openBuiltIn(Device.DataFolder, Resources.Root, static () => Device.Clock());
        builtIn = IniReader.ReadFromString(settings)!.keyValues;
        WebRequest.UseHandler(handler);
    }

    /// <summary>Time, TimeBackup, Args, HotFix, Operations, UserData, Account or Ranking.</summary>
    public static string Address(string name, string otherwise = "") => Get(AddressSection, name, otherwise);
    public static string Key(string name, string otherwise = "") => Get("Keys", name, otherwise);
    /// <summary>What the desktop channel tells the game: Name, Id, User or Age.</summary>
    public static string Channel(string name) => Get("Channel", name, "");

    /// <summary>The player's own value, else that of the built-in services.</summary>
    public static string Get(string section, string name, string otherwise = "") {
        if (own[section][name].AsString is { Length: > 0 } value) return value;
        return builtIn[section][name].AsString is { Length: > 0 } builtInValue ? builtInValue : otherwise;
    }
}
