using System.Security.Cryptography;

namespace Lanternwood.Services;

/// <summary>What the packing tool has published: the newest tables of each major version, and the newest app.</summary>
public sealed class ReleaseStore(ServiceContext context) {
    private const string TablesKind = "tables", AppKind = "app", FileKind = "release";

    /// <summary>By major version. The game takes the oldest that is listed for its own, so there is only ever one.</summary>
    public Dictionary<string, Release> Tables => context.State.Read<Dictionary<string, Release>>(TablesKind, "") ?? [];
    public Release? App => context.State.Read<Release>(AppKind, "");

    public byte[]? FileNamed(string name) => context.State.ReadBytes(FileKind, name);

    public Release PublishTables(string version, byte[] package) {
        var release = Store(TablesKind, version, ".kpd", package);
        var tables = Tables;
        tables[version.Split('.')[0]] = release;
        context.State.Write(TablesKind, "", tables);
        return release;
    }

    public Release PublishApp(string version, byte[] file, string note, int percent = 100) {
        var release = Store(AppKind, version, ".apk", file) with { Note = note, Percent = percent };
        context.State.Write(AppKind, "", release);
        return release;
    }

    // The signature is over "KIND VERSION SHA-256 OF THE FILE".
    private Release Store(string kind, string version, string extension, byte[] file) {
        using var key = ECDsa.Create();
        key.ImportPkcs8PrivateKey(Convert.FromBase64String(context.Keys.PrivateKey), out _);
        string signed = $"{kind} {version} {Convert.ToHexStringLower(SHA256.HashData(file))}";
        byte[] signature = key.SignData(Encoding.UTF8.GetBytes(signed), HashAlgorithmName.SHA256);
        context.State.WriteBytes(FileKind, version + extension, file);
        return new Release(version, version + extension, Convert.ToBase64String(signature));
    }
}
