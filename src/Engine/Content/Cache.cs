using System.Security.Cryptography;

namespace Lanternwood.Engine;

/// <summary>
/// Keeps what is expensive to make from text: meshes, pictures, sounds. The folder can be deleted at any time; a damaged
/// file is made anew.
/// </summary>
public static class Cache {
    /// <summary>None: nothing is kept.</summary>
    public static string? Folder { get; set; }

    /// <summary>
    /// What <paramref name="make"/> gave for the same source before, or gives now. The source is everything the result
    /// depends on, the version of its maker included.
    /// </summary>
    public static byte[] Get(string name, ReadOnlySpan<byte> source, Func<byte[]> make) {
        if (Folder is not { } folder) return make();
        string plain = string.Concat(name.Select(c => char.IsLetterOrDigit(c) ? c : '-'));
        string file = Path.Combine(folder, $"{plain}.{Convert.ToHexStringLower(SHA256.HashData(source).AsSpan(0, 8))}");
        try {
            if (File.Exists(file) && Sound(File.ReadAllBytes(file)) is { } kept) return kept;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"{file}: {error.Message}"); }
        byte[] made = make();
        try { Keep(folder, plain, file, made); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { Log.Warning($"{file}: {error.Message}"); }
        return made;
    }

    public static byte[] Get(string name, string source, Func<byte[]> make) => Get(name, System.Text.Encoding.UTF8.GetBytes(source), make);

    /// <summary>The content of a file whose check sum, which stands first, is right.</summary>
    private static byte[]? Sound(byte[] file) =>
        file.Length >= SHA256.HashSizeInBytes && SHA256.HashData(file.AsSpan(SHA256.HashSizeInBytes)).AsSpan().SequenceEqual(file.AsSpan(0, SHA256.HashSizeInBytes))
            ? file[SHA256.HashSizeInBytes..] : null;

    private static void Keep(string folder, string name, string file, byte[] made) {
        Directory.CreateDirectory(folder);
        foreach (string old in Directory.EnumerateFiles(folder, name + ".*")) File.Delete(old);
        // Written aside first: a program that ends in between, or a second one, never sees half a file.
        string aside = $"{file}.{Environment.CurrentManagedThreadId}-{Environment.ProcessId}";
        using (var stream = File.Create(aside)) {
            stream.Write(SHA256.HashData(made));
            stream.Write(made);
        }
        File.Move(aside, file, true);
    }
}
