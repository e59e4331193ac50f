using System.Security.Cryptography;

namespace Lanternwood.Services;

/// <summary>The secrets of one installation of the services, made at random at its first start.</summary>
/// <param name="CipherVector">Eight bytes in hexadecimal.</param>
/// <param name="SignPositions">Where the maker's signature inserts its three characters, joined by "|".</param>
/// <param name="PrivateKey">ECDSA P-256 as base64 PKCS#8; signs table packages and updates. It is never handed to the game.</param>
/// <param name="PublicKey">Its public half as base64 SubjectPublicKeyInfo.</param>
public sealed record ServiceKeys(string GameKey, string CipherVector,
    string PackagePassword, string SignPositions, string PrivateKey, string PublicKey) {
    public const string GameId = "lanternwood";
    private const string Kind = "keys";
    private const int KeyDigits = 32, VectorDigits = 16;

    public static ServiceKeys LoadOrCreate(StateFolder state) {
        try {
            if (state.Read<ServiceKeys>(Kind, "") is { } kept) return kept;
            var keys = Create();
            state.Write(Kind, "", keys);
            return keys;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
            // Nothing stored depends on the keys, so those of a single run serve too.
            Console.Error.WriteLine($"error: the services cannot keep their keys: {error.Message}");
            return Create();
        }
    }

    private static ServiceKeys Create() {
        using var pair = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return new(
            GameKey: RandomNumberGenerator.GetHexString(KeyDigits),
            CipherVector: RandomNumberGenerator.GetHexString(VectorDigits),
            PackagePassword: RandomNumberGenerator.GetHexString(KeyDigits),
            SignPositions: string.Join('|', RandomNumberGenerator.GetItems<char>("123456789", 3)),
            PrivateKey: Convert.ToBase64String(pair.ExportPkcs8PrivateKey()),
            PublicKey: Convert.ToBase64String(pair.ExportSubjectPublicKeyInfo()));
    }
}
