namespace Lanternwood.Game;

/// <summary>
/// Small preferences of this device, such as volumes. They are no part of the player's progress and do not travel with it.
/// </summary>
public static class StoredSettings {
    private static SettingsFile? file;

    private static SettingsFile File => file ??= new SettingsFile(path: null);

    public static void Init() {
        Reset();
        if (Device.DataFolder.Length > 0) file = new SettingsFile(Device.DataFolder + "/settings");
    }

    /// <summary>Writes what is left and forgets everything.</summary>
    public static void Reset() {
        file?.Dispose();
        file = null;
    }

    public static bool HasKey(string key) => File.Has(key);
    public static float GetFloat(string key, float otherwise = 0) => HasKey(key) ? File.Get(key).AsFloat : otherwise;
    public static string GetString(string key, string otherwise = "") => HasKey(key) ? File.Get(key).AsString : otherwise;

    public static void SetFloat(string key, float value) => File.Set(key, value);
    public static void SetString(string key, string value) => File.Set(key, value);
}
