using System.Security.Cryptography;

namespace Lanternwood.Engine;

/// <summary>
/// Keeps what is expensive to make from text: meshes, pictures, sounds. The folder can be deleted at any time; a damaged
/// file is made anew.
/// </summary>
public static class Cache {
    private const int ChecksumLength = SHA256.HashSizeInBytes;

    /// <summary>Null switches the cache off.</summary>
    public static string? Folder { get; set; }

    /// <summary>
    /// What <paramref name="make"/> gave for the same source before, or gives now. The source is everything the result
    /// depends on, the version of its maker included.
    /// </summary>
    public static byte[] Get(string name, ReadOnlySpan<byte> source, Func<byte[]> make) {
        if (Find(name, source) is { } kept) return kept;
        byte[] made = make();
        Keep(name, source, made);
        return made;
    }

    public static byte[] Get(string name, string source, Func<byte[]> make) => Get(name, System.Text.Encoding.UTF8.GetBytes(source), make);

    /// <summary>For what cannot be made at once: null if it has to be made, and then to be handed to <see cref="Keep"/>.</summary>
    public static byte[]? Find(string name, ReadOnlySpan<byte> source) {
        if (Folder is null) return null;
        string file = FileOf(name, source);
        try { return Load(file); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
            Log.Warning($"{file}: {error.Message}");
            return null;
        }
    }

    public static void Keep(string name, ReadOnlySpan<byte> source, byte[] made) {
        if (Folder is null) return;
        string file = FileOf(name, source);
        try { Store(file, made); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"{file}: {error.Message}"); }
    }

    private static string FileOf(string name, ReadOnlySpan<byte> source) {
        string safeName = string.Concat(name.Select(c => char.IsLetterOrDigit(c) ? c : '-'));
        return Path.Combine(Folder!, $"{safeName}.{Convert.ToHexStringLower(SHA256.HashData(source).AsSpan(0, 8))}");
    }

    /// <summary>Deletes all of it if the disk is nearly full.</summary>
    public static void MakeRoom() {
        if (Folder is not { } folder || !Directory.Exists(folder) || Disk.HasRoomFor(0, folder)) return;
        try {
            foreach (string file in Directory.GetFiles(folder)) File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"{folder}: {error.Message}"); }
    }

    /// <summary>A cache file begins with the SHA-256 of the rest. Null if it is missing or damaged.</summary>
    private static byte[]? Load(string file) {
        if (!File.Exists(file)) return null;
        using var reader = new BinaryReader(File.OpenRead(file));
        byte[] checksum = reader.ReadBytes(ChecksumLength);
        byte[] content = reader.ReadBytes((int)(reader.BaseStream.Length - checksum.Length));
        return checksum.AsSpan().SequenceEqual(SHA256.HashData(content)) ? content : null;
    }

    private static void Store(string file, byte[] made) {
        string folder = Path.GetDirectoryName(file)!;
        Directory.CreateDirectory(folder);
        foreach (string old in Directory.EnumerateFiles(folder, Path.GetFileNameWithoutExtension(file) + ".*")) File.Delete(old);
        if (!Disk.HasRoomFor(made.Length, folder)) return;
        // Written to a temporary file and renamed, so that neither a crash nor a second process sees half a file.
        string temporary = $"{file}.{Environment.CurrentManagedThreadId}-{Environment.ProcessId}";
        try {
            using (var stream = File.Create(temporary)) {
                stream.Write(SHA256.HashData(made));
                stream.Write(made);
            }
            File.Move(temporary, file, overwrite: true);
        }
        catch {
            // Half a file would take the last room on the disk, which the next save needs.
            File.Delete(temporary);
            throw;
        }
    }
}
