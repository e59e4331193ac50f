using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>A rendered clip: one or more takes of 16-bit samples, and where it loops.</summary>
public sealed class Samples {
    public required short[][] Takes { get; init; }
    public required int Channels { get; init; }
    /// <summary>In frames. Music goes on a little past its last bar, so that the end rings into the start.</summary>
    public required int LoopFrom { get; init; }
    public required int LoopTo { get; init; }

    public byte[] Write() {
        var data = new MemoryStream();
        using (var writer = new BinaryWriter(data)) {
            writer.Write(Takes.Length);
            writer.Write(Channels);
            writer.Write(LoopFrom);
            writer.Write(LoopTo);
            foreach (short[] take in Takes) {
                writer.Write(take.Length);
                writer.Write(MemoryMarshal.AsBytes(take.AsSpan()));
            }
        }
        return data.ToArray();
    }

    public static Samples Read(byte[] data) {
        using var reader = new BinaryReader(new MemoryStream(data));
        var takes = new short[reader.ReadInt32()][];
        int channels = reader.ReadInt32();
        int from = reader.ReadInt32();
        int to = reader.ReadInt32();
        for (int i = 0; i < takes.Length; i++) {
            takes[i] = new short[reader.ReadInt32()];
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(takes[i].AsSpan()));
        }
        return new Samples { Takes = takes, Channels = channels, LoopFrom = from, LoopTo = to };
    }
}
