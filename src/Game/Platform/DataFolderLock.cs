namespace Lanternwood.Game;

/// <summary>Locks the folder of this player's data. Two running games on one folder would undo each other's progress.</summary>
public static class DataFolderLock {
    public const string FileName = "running";

    private static FileStream? lockFile;

    /// <summary>Makes the folder the app's data folder; false when another running game has it or nothing can be written there.</summary>
    public static bool Take(string folder) {
        Release();
        try {
            folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
            Directory.CreateDirectory(Path.Combine(folder, DataCoder.FolderName));
            lockFile = new FileStream(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException) {
            Log.Error(error.Message);
            return false;
        }
        Device.DataFolder = folder;
        return true;
    }

    public static void Release() {
        lockFile?.Dispose();
        lockFile = null;
        Device.DataFolder = "";
    }
}
