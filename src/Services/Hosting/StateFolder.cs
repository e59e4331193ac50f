using System.Security.Cryptography;
using System.Text.Json;

namespace Lanternwood.Services;

/// <summary>What the services remember: one file a record, its checksum and its JSON, in a folder that only its owner can read.</summary>
public sealed class StateFolder(string folder) {
    /// <summary>None for a record that is absent or damaged.</summary>
    public T? Read<T>(string kind, string id) where T : class {
        string file = FileOf(kind, id);
        if (!File.Exists(file)) return null;
        if (File.ReadAllText(file).Split('\n', 2) is [var checksum, var json] && checksum == Digest(json)) return JsonSerializer.Deserialize<T>(json);
        Console.Error.WriteLine($"error: {file} is damaged and ignored");
        return null;
    }

    public void Write<T>(string kind, string id, T record) {
        string json = JsonSerializer.Serialize(record);
        WriteBytes(kind, id, Encoding.UTF8.GetBytes($"{Digest(json)}\n{json}"));
    }

    /// <summary>A file as it was written, without a checksum; none if it is absent.</summary>
    public byte[]? ReadBytes(string kind, string id) => File.Exists(FileOf(kind, id)) ? File.ReadAllBytes(FileOf(kind, id)) : null;

    /// <summary>Replaces the file in one step, so that a kill leaves the old one or the new one.</summary>
    public void WriteBytes(string kind, string id, byte[] content) {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        string draft = Path.Combine(folder, "draft");
        try {
            File.WriteAllBytes(draft, content);
            File.Move(draft, FileOf(kind, id), overwrite: true);
        }
        catch {
            // Half a file would take the last room on the disk.
            File.Delete(draft);
            throw;
        }
    }

    /// <summary>32 hexadecimal digits of SHA-256.</summary>
    public static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 16));

    // Ids come from requests, so only their digest goes into a path.
    private string FileOf(string kind, string id) => Path.Combine(folder, id.Length == 0 ? kind : $"{kind}-{Digest(id)}");
}
