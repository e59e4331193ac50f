using System.Security.Cryptography;
using System.Text;

namespace Lanternwood.Game;

/// <summary>
/// Checks that a download is the maker's: ECDSA with SHA-256 over "KIND VERSION HASH", the hash being the file's SHA-256 in lower-case
/// hexadecimal. With the version in it, an old file cannot be passed off as a new one.
/// </summary>
public static class ReleaseSignature {
    public const string Tables = "tables", App = "app";

    public static bool HasPublicKey => PublicKey.Length > 0;

    private static string PublicKey => ServiceSettings.Key("PublicKey");

    /// <summary>The check of one file, to be run on any thread. Without a public key it fails.</summary>
    public static Predicate<byte[]> CheckFor(string kind, string version, string signature) {
        string publicKey = PublicKey;
        return file => IsSigned($"{kind} {version} {Convert.ToHexStringLower(SHA256.HashData(file))}", signature, publicKey);
    }

    private static bool IsSigned(string text, string signature, string publicKey) {
        try {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
            return key.VerifyData(Encoding.UTF8.GetBytes(text), Convert.FromBase64String(signature), HashAlgorithmName.SHA256);
        }
        catch (Exception error) when (error is FormatException or CryptographicException) { return false; }
    }
}
