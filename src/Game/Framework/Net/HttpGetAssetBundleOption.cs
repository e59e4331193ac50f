namespace Lanternwood.Game;

public enum HttpGetAssetBundleOption {
    None,
    /// <summary>The file is checked against the CRC in its ".manifest" and handed over.</summary>
    CheckCrcAndLoadAsset,
    /// <summary>It is checked only.</summary>
    CheckCrcAndUnloadAsset,
}
