namespace Lanternwood.Engine;

public static class Disk {
    /// <summary>Bytes that are left to the saves.</summary>
    private const long Reserve = 16 << 20;

    /// <summary>Whether so many bytes more fit into an existing folder. Whatever is no save has to ask first.</summary>
    public static bool HasRoomFor(long size, string folder) {
        try { return new DriveInfo(folder).AvailableFreeSpace >= size + Reserve; }
        // A network share on Windows does not tell. Without room the writing itself will fail.
        catch (Exception error) when (error is ArgumentException or IOException or UnauthorizedAccessException) { return true; }
    }
}
