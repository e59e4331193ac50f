namespace Lanternwood.Game;

/// <summary>Version L.R of the tables: L belongs to one build of the game, R grows with each downloaded set.</summary>
public sealed class HotVersion {
    private string versionName = "0.000";

    public string VersionName {
        get => versionName;
        set {
            if (value == versionName) return;
            versionName = value;
            var parts = value.Split('.');
            LeftVersionNumber = parts[0].TryParseTo<int>();
            RightVersionNumber = parts.Length > 1 ? parts[1].TrimStart('0').TryParseTo<int>() : 0;
        }
    }

    public int LeftVersionNumber { get; private set; }
    public int RightVersionNumber { get; private set; }
    public bool IsAvailable => LeftVersionNumber != 0 || RightVersionNumber != 0;
    /// <summary>The tables in use are downloaded ones.</summary>
    public bool IsLocalVersionFromPersistentDataPath { get; set; }
    /// <summary>Of this version's package, as the server's list gives it.</summary>
    public string Signature { get; init; } = "";

    // The operators compare the numbers and Equals the names: 1.005 == 1.5, but they name different packages.
    public static bool operator ==(HotVersion? a, HotVersion? b) => Compare(a, b) == 0;
    public static bool operator !=(HotVersion? a, HotVersion? b) => Compare(a, b) != 0;
    public static bool operator >(HotVersion a, HotVersion b) => Compare(a, b) > 0;
    public static bool operator <(HotVersion a, HotVersion b) => Compare(a, b) < 0;
    public static bool operator >=(HotVersion a, HotVersion b) => Compare(a, b) >= 0;
    public static bool operator <=(HotVersion a, HotVersion b) => Compare(a, b) <= 0;

    public override bool Equals(object? obj) => obj is HotVersion other && other.versionName == versionName;
    public override int GetHashCode() => versionName.GetHashCode();

    private static int Compare(HotVersion? a, HotVersion? b) =>
        (a?.LeftVersionNumber, a?.RightVersionNumber).CompareTo((b?.LeftVersionNumber, b?.RightVersionNumber));
}
