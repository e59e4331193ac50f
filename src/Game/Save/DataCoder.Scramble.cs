using System.Buffers.Binary;

namespace Lanternwood.Game;

// Substitution ciphers that obfuscate the saved files. Every player's progress is written with these tables: they must never change.
public static partial class DataCoder {
    // Letters map to letters of the same case, digits to digits and punctuation to punctuation that the same file systems allow,
    // so a name that is legal and unique stays so.
    private const string NameFrom = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_;=@[]^`:<>?\\";
    private const string NameTo = "JFWIHYOTZSNXPQAGVLDRCBUMEKjfwihyotzsnxpqagvldrcbumek6304812_975`;=^@[]\\?<>:";
    private const int FirstNameChar = '0', FirstPrintable = '!', PrintableCount = 94;

    private static readonly char[] fileNameEncodeKey = NameTable(NameFrom, NameTo), fileNameDecodeKey = NameTable(NameTo, NameFrom);
    private static readonly byte[] stringEncodeKey =
        [.. Enumerable.Range(0, PrintableCount).Select(i => (byte)(FirstPrintable + (i * 35 + 17) % PrintableCount))];
    private static readonly byte[] stringDecodeKey = Inverse(stringEncodeKey, FirstPrintable);
    private static readonly byte[] binEncodeKey = [.. Enumerable.Range(0, 256).Select(i => (byte)(i * 167 + 41))];
    private static readonly byte[][] binEncodeKeys = Powers(binEncodeKey), binDecodeKeys = Powers(Inverse(binEncodeKey, 0));

    public static string EncodeKey(string key) => Substitute(key, fileNameEncodeKey);
    public static string DecodeKey(string encodeKey) => Substitute(encodeKey, fileNameDecodeKey);

    /// <summary>How often the byte at a position is substituted: one to six times.</summary>
    private static int Rounds(int i) => i % 6 == 0 ? 1 : i % 5 == 0 ? 2 : i % 4 == 0 ? 3 : i % 3 == 0 ? 4 : i % 2 == 0 ? 5 : 6;

    /// <summary>A file's content: the length in the clear, then the scrambled value.</summary>
    private static byte[] Scramble(ReadOnlySpan<byte> value) {
        byte[] file = new byte[4 + value.Length];
        BinaryPrimitives.WriteInt32LittleEndian(file, value.Length);
        for (int i = 0; i < value.Length; i++) file[4 + i] = binEncodeKeys[Rounds(i)][value[i]];
        return file;
    }

    private static void Unscramble(ReadOnlySpan<byte> scrambled, Span<byte> value) {
        for (int i = 0; i < scrambled.Length; i++) value[i] = binDecodeKeys[Rounds(i)][scrambled[i]];
    }

    public static byte EncodeCharInternal(byte input) => Substitute(input, stringEncodeKey);
    public static byte DecodeCharInternal(byte input) => Substitute(input, stringDecodeKey);
    public static byte EncodeChar(byte c, int charIndex) {
        for (int round = Rounds(charIndex); round > 0; round--) c = EncodeCharInternal(c);
        return c;
    }
    public static byte DecodeChar(byte c, int charIndex) {
        for (int round = Rounds(charIndex); round > 0; round--) c = DecodeCharInternal(c);
        return c;
    }

    private static byte Substitute(byte c, byte[] table) =>
        c is >= FirstPrintable and < FirstPrintable + PrintableCount ? table[c - FirstPrintable] : c;

    private static string Substitute(string text, char[] table) => string.Create(text.Length, (text, table), static (to, from) => {
        for (int i = 0; i < to.Length; i++) {
            int at = from.text[i] - FirstNameChar;
            to[i] = at >= 0 && at < from.table.Length ? from.table[at] : from.text[i];
        }
    });

    private static char[] NameTable(string from, string to) {
        char[] table = new char[from.Length];
        for (int i = 0; i < from.Length; i++) table[from[i] - FirstNameChar] = to[i];
        return table;
    }

    private static byte[] Inverse(byte[] table, int first) {
        byte[] inverse = new byte[table.Length];
        for (int i = 0; i < table.Length; i++) inverse[table[i] - first] = (byte)(first + i);
        return inverse;
    }

    /// <summary>The table applied 0 to 6 times over.</summary>
    private static byte[][] Powers(byte[] once) {
        byte[][] tables = [[.. Enumerable.Range(0, 256).Select(i => (byte)i)], .. new byte[6][]];
        for (int n = 1; n < tables.Length; n++) tables[n] = [.. tables[n - 1].Select(b => once[b])];
        return tables;
    }
}
