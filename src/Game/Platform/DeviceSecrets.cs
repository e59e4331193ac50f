namespace Lanternwood.Game;

/// <summary>The session token and this device's ids: in a folder that only its owner can read, and never in the cloud save.</summary>
public static class DeviceSecrets {
    private static SettingsFile? file;

    private static SettingsFile File => file ??= new SettingsFile(CreateFolder());

    /// <summary>Empty if there is none.</summary>
    public static string Get(string key) => File.Get(key).AsString;
    public static void Set(string key, string value) => File.Set(key, value);
    public static void Delete(string key) => File.Delete(key);
    /// <summary>Waits until all is on the disk; false if that fails.</summary>
    public static bool Flush() => File.Flush();

    /// <summary>The value, which the first call makes: a random id unless told otherwise.</summary>
    public static string GetOrCreate(string key, Func<string>? create = null) {
        if (Get(key).Length == 0) Set(key, create?.Invoke() ?? Guid.NewGuid().ToString("N"));
        return Get(key);
    }

    /// <summary>Writes what is left and forgets everything.</summary>
    public static void Reset() {
        file?.Dispose();
        file = null;
    }

    // One level deep, so that the journal beside the values is private too. On Windows the user's profile already is.
    private static string? CreateFolder() {
        if (Device.DataFolder.Length == 0) return null;
        string folder = Device.DataFolder + "/private";
        try {
            if (!OperatingSystem.IsWindows())
                Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            return folder + "/values";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
            Log.Error($"cannot create {folder}: {error.Message}");
            return null;
        }
    }
}
