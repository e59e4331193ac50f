using System.Runtime.InteropServices;

namespace Lanternwood.Engine;

/// <summary>
/// A rendered clip: one or more takes of 16-bit samples, and where it loops.
/// Music is large, so it is played from the bytes that the cache keeps.
/// </summary>
public sealed class Samples(byte[] bytes) {
    private const int HeaderLength = 4 * sizeof(int);

    private int plays;

    /// <summary>Silence, to be filled.</summary>
    internal Samples(int takeCount, int channels, int loopFrom, int loopTo)
        : this(new byte[HeaderLength + takeCount * loopTo * channels * sizeof(short)]) =>
        MemoryMarshal.AsBytes<int>([takeCount, channels, loopFrom, loopTo]).CopyTo(Bytes);

    public byte[] Bytes { get; } = bytes;
    public int TakeCount => Header[0];
    public int Channels => Header[1];
    /// <summary>In frames. Music goes on a little past its last bar, so that the end rings into the start.</summary>
    public int LoopFrom => Header[2];
    public int LoopTo => Header[3];

    private ReadOnlySpan<int> Header => MemoryMarshal.Cast<byte, int>(Bytes.AsSpan(0, HeaderLength));

    /// <summary>Another one than the time before.</summary>
    internal int NextTake() => plays++ % TakeCount;

    public Span<short> Take(int index) =>
        MemoryMarshal.Cast<byte, short>(Bytes.AsSpan(HeaderLength)).Slice(index * LoopTo * Channels, LoopTo * Channels);
}
