using System.Collections;

namespace Lanternwood.Game;

public enum HttpGetAssetBundleOption {
    None,
    /// <summary>The file is checked against the sum in its ".manifest" and handed over.</summary>
    CheckCrcAndLoadAsset,
    /// <summary>It is checked only.</summary>
    CheckCrcAndUnloadAsset,
}
