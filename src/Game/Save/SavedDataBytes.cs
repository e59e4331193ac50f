using System.Buffers.Binary;

namespace Lanternwood.Game;

/// <summary>Many named files in one byte array: per file the length of its name, the name, the length of its data, the data.</summary>
public static class SavedDataBytes {
    /// <summary>Null data marks a deleted file, and <see cref="Unpack"/> returns it as null.</summary>
    public static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]?>> files) {
        using var to = new MemoryStream(32768);
        foreach (var (name, data) in files) {
            byte[] text = DataCoder.textEncoding.GetBytes(name);
            WriteLength(to, text.Length);
            to.Write(text);
            WriteLength(to, data?.Length ?? -1);
            to.Write(data);
        }
        return to.ToArray();
    }

    /// <summary>All files, or <see cref="InvalidDataException"/> when the bytes end too early or a length makes no sense.</summary>
    public static List<KeyValuePair<string, byte[]?>> Unpack(ReadOnlySpan<byte> from) {
        var files = new List<KeyValuePair<string, byte[]?>>();
        while (from.Length > 3) {
            string name = DataCoder.textEncoding.GetString(Take(ref from, TakeLength(ref from)));
            int length = TakeLength(ref from);
            files.Add(new(name, length < 0 ? null : Take(ref from, length).ToArray()));
        }
        return files;
    }

    private static void WriteLength(Stream to, int length) {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, length);
        to.Write(bytes);
    }

    private static int TakeLength(ref ReadOnlySpan<byte> from) => BinaryPrimitives.ReadInt32LittleEndian(Take(ref from, 4));

    private static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> from, int count) {
        if (count < 0 || count > from.Length) throw new InvalidDataException("the saved data is damaged");
        var taken = from[..count];
        from = from[count..];
        return taken;
    }
}
