using System.ComponentModel;
using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using SDL;

namespace Lanternwood.Engine;

/// <summary>Facts about the machine and this copy of the game. All can be set, so that a test can play on any machine.</summary>
public static class Device {
    private static readonly (string Code, string Name)[] languages = [
        ("ar", "Arabic"), ("cs", "Czech"), ("da", "Danish"), ("de", "German"), ("el", "Greek"), ("es", "Spanish"),
        ("fi", "Finnish"), ("fr", "French"), ("he", "Hebrew"), ("hu", "Hungarian"), ("id", "Indonesian"), ("it", "Italian"),
        ("ja", "Japanese"), ("ko", "Korean"), ("nb", "Norwegian"), ("nl", "Dutch"), ("pl", "Polish"), ("pt", "Portuguese"),
        ("ro", "Romanian"), ("ru", "Russian"), ("sv", "Swedish"), ("th", "Thai"), ("tr", "Turkish"), ("uk", "Ukrainian"),
        ("vi", "Vietnamese"),
    ];

    /// <summary>The game's version name, such as "1.0.3".</summary>
    public static string Version { get; set; } = typeof(Device).Assembly.GetName().Version!.ToString(3);

    /// <summary>Where everything that outlives a run is kept. The program names it before the first frame.</summary>
    public static string DataFolder { get; set; } = "";

    /// <summary>The device's own clock, with its offset from UTC. Players can change it, so no reward may depend on it alone.</summary>
    public static Func<DateTimeOffset> Clock { get; set; } = static () => DateTimeOffset.Now;

    /// <summary>Whether it makes sense to ask a server at all.</summary>
    public static Func<bool> Online { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>The system's language and region, such as "en-GB" or "zh-Hant-TW".</summary>
    public static string Locale {
        // Read when first needed: where SDL can't be loaded, the log file still needs this class.
        get => field ??= ReadLocale();
        set => field = value.Replace('_', '-');
    }

    /// <summary>The system's language by its English name; the two scripts of Chinese are two languages.</summary>
    public static string Language {
        get {
            var parts = Locale.Split('-');
            if (parts[0] != "zh") return Array.Find(languages, l => l.Code == parts[0].ToLowerInvariant()).Name ?? "English";
            return parts.Any(static p => p.ToUpperInvariant() is "HANT" or "TW" or "HK" or "MO") ? "ChineseTraditional" : "ChineseSimplified";
        }
    }

    /// <summary>The two-letter code of the system's region in upper case; US if it has none.</summary>
    public static string Region =>
        Locale.Split('-').Skip(1).FirstOrDefault(static p => p.Length == 2)?.ToUpperInvariant() ?? "US";

    /// <summary>Hands a web address or a folder to the system; throws where nothing opens it.</summary>
    public static Action<string> Shell { get; set; } = OpenInShell;

    /// <summary>Shows a web page in the system's browser; anything but a web address is refused.</summary>
    public static void OpenPage(string address) {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("https" or "http")) {
            Log.Error($"'{address}' is no web page");
            return;
        }
        TryOpen(page.AbsoluteUri);
    }

    /// <summary>Shows a folder in the system's file manager; anything but a folder is refused. False if there is no file manager.</summary>
    public static bool OpenFolder(string folder) {
        if (Directory.Exists(folder)) return TryOpen(Path.GetFullPath(folder) + Path.DirectorySeparatorChar);
        Log.Error($"'{folder}' is no folder");
        return false;
    }

    private static bool TryOpen(string target) {
        try {
            Shell(target);
            return true;
        }
        catch (Exception error) when (error is Win32Exception or PlatformNotSupportedException) {
            Log.Warning($"nothing opens {target.Split('?')[0]}");
            return false;
        }
    }

    private static void OpenInShell(string target) => Process.Start(new ProcessStartInfo(target) { UseShellExecute = true })?.Dispose();

    // The process runs in the invariant culture, so the system has to be asked directly. On Windows and macOS that is the language it shows,
    // whatever its dates and numbers look like.
    private static unsafe string ReadLocale() {
        if (!OperatingSystem.IsLinux()) {
            using var shown = SDL3.SDL_GetPreferredLocales();
            return shown is { Count: > 0 } ? $"{Read(shown[0].language)}-{Read(shown[0].country)}" : "en-US";
        }
        foreach (string variable in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"]) {
            string value = (Environment.GetEnvironmentVariable(variable) ?? "").Split('.', '@')[0];
            if (value.Length > 0) return value is "C" or "POSIX" ? "en-US" : value.Replace('_', '-');
        }
        return "en-US";

        static string? Read(byte* text) => Marshal.PtrToStringUTF8((nint)text);
    }
}
