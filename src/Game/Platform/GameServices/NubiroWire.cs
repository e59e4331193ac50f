using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>The signature and the cipher of the publisher's protocol. MD5 and DES are weak, and are what its servers speak.</summary>
public static class NubiroWire {
    /// <summary>All members' values and the game key, sorted ordinally and joined by "&amp;", as upper-case MD5.</summary>
    public static string GetSign(JsonObject request, string gameKey) {
        var values = request.Select(static member => Json.Plain(member.Value)).Append(gameKey).Order(StringComparer.Ordinal);
        return VekUtils.GetMD5(string.Join('&', values)).ToUpperInvariant();
    }

    /// <summary>The cipher key of a sync reply.</summary>
    public static string SessionKey(string token, string gameKey) => string.Concat(token.Replace("-", "").Take(4).Concat(gameKey.Take(4)));

    /// <summary>The cipher key of an activity reply.</summary>
    public static string GameCipherKey(string gameKey) => string.Concat(gameKey.Take(8));

    /// <summary>DES-CBC from base64. None if that fails: a reply in the clear must never pass for a genuine one.</summary>
    /// <param name="vector">Eight bytes in hexadecimal.</param>
    public static string? GetDecryptDESDecodeMsg(string data, string key, string vector) {
        try {
            using var des = DES.Create();
            des.Key = Encoding.UTF8.GetBytes(key);
            return Encoding.UTF8.GetString(des.DecryptCbc(Convert.FromBase64String(data), Convert.FromHexString(vector)));
        }
        catch (Exception error) when (error is FormatException or CryptographicException or ArgumentException) { return null; }
    }

    public static GameLoginRequestResult CheckErrcode(int code) => code switch {
        200 => GameLoginRequestResult.Success,
        4003 or 4005 => GameLoginRequestResult.Error_Token,
        -1 => GameLoginRequestResult.Error_Network,
        _ => GameLoginRequestResult.Error_Other,
    };

    /// <summary>
    /// What the device is to do after a sync: take the server's save, wipe, or nothing (empty). None for a reply that does not say.
    /// </summary>
    public static string? ChooseSaveText(ToleranceJsonData reply, long sentVersion) {
        if (!reply["Archive"].IsValue || !long.TryParse(reply["Archiveversion"].AsString, out long storedVersion)) return null;
        if (sentVersion == ArchiveText.StrangerVersion && storedVersion == sentVersion) return ArchiveText.Wipe;
        bool serverWins = sentVersion < storedVersion || (sentVersion == ArchiveText.GuestVersion && storedVersion == sentVersion);
        if (!serverWins) return "";
        return reply["Archive"].AsString is { Length: > 0 } archive ? archive : null;
    }
}
