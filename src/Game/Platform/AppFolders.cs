namespace Lanternwood.Game;

/// <summary>Where this player's data lies. One running game per folder: two would undo each other's progress.</summary>
public static class AppFolders {
    private static FileStream? claim;

    /// <summary>The persistent data folder without a slash at its end; empty as long as nobody named one.</summary>
    public static string Data { get; private set; } = "";

    /// <summary>Takes the folder for this process; false when another running game has it.</summary>
    public static bool Init(string folder) {
        folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (folder == Data) return true;
        Directory.CreateDirectory(folder);
        FileStream taken;
        try { taken = new FileStream(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) { return false; }
        Reset();
        claim = taken;
        Data = folder;
        return true;
    }

    public static void Reset() {
        claim?.Dispose();
        claim = null;
        Data = "";
    }
}
