using ICSharpCode.SharpZipLib.Checksum;

namespace Lanternwood.Game;

/// <summary>A downloaded file that was checked against the CRC-32 its maker published.</summary>
public sealed class AssetBundle {
    private AssetBundle(byte[] data) => Data = data;

    /// <summary>None once it is unloaded.</summary>
    public byte[]? Data { get; private set; }

    /// <summary>None if the CRC does not match.</summary>
    public static AssetBundle? Load(byte[] data, uint crc) {
        var sum = new Crc32();
        sum.Update(data);
        return (uint)sum.Value == crc ? new(data) : null;
    }

    public void Unload() => Data = null;
}
