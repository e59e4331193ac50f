using System.Globalization;

namespace Lanternwood.Game;

/// <summary>The cloud save as text: the played seconds, "|", and every byte of the store as three decimal digits.</summary>
public static class ArchiveText {
    /// <summary>In place of a save: wipe the local one.</summary>
    public const string Wipe = "0";
    /// <summary>The version sent with another account's save. Versions above the guest's are the owner's played seconds.</summary>
    public const long StrangerVersion = 0;
    /// <summary>The version sent with a guest's save that is being bound to the account.</summary>
    public const long GuestVersion = 1;
    public const char Separator = '|';
    private const int DigitsPerByte = 3;

    public static string Write(long playedSeconds, byte[] store) {
        string head = playedSeconds.ToString(CultureInfo.InvariantCulture) + Separator;
        return string.Create(head.Length + store.Length * DigitsPerByte, (head, store), static (text, parts) => {
            parts.head.CopyTo(text);
            int at = parts.head.Length;
            foreach (byte value in parts.store) {
                text[at++] = (char)('0' + value / 100);
                text[at++] = (char)('0' + value / 10 % 10);
                text[at++] = (char)('0' + value % 10);
            }
        });
    }

    /// <summary>The bytes of what follows the separator; none if any group is no byte. Spaces may stand for leading zeros.</summary>
    public static byte[]? ReadContent(ReadOnlySpan<char> content) {
        if (content.Length % DigitsPerByte != 0) return null;
        byte[] store = new byte[content.Length / DigitsPerByte];
        for (int i = 0; i < store.Length; i++) {
            int value = 0;
            for (int place = 0; place < DigitsPerByte; place++) {
                char digit = content[i * DigitsPerByte + place];
                if (digit == ' ' && place < DigitsPerByte - 1) continue;
                if (!char.IsAsciiDigit(digit)) return null;
                value = value * 10 + digit - '0';
            }
            if (value > byte.MaxValue) return null;
            store[i] = (byte)value;
        }
        return store;
    }
}
