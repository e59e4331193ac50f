namespace Lanternwood.Game;

/// <summary>Which ad order is in use.</summary>
public sealed class AdsSetting {
    /// <summary>A server's order is refused while <see cref="version"/> is below its versionNeed.</summary>
    public int versionNeed, version, controlVersion;
    /// <summary>Scenes, queues and units come from the saved copies of a server's order.</summary>
    public bool fromServerInfo;
    public readonly Dictionary<string, string> extraArgs = [];

    /// <summary>Lines of key:value. The first of a key counts, and nothing is trimmed.</summary>
    public void RefreshAdsSettingWithExtraArgsStr(string text) {
        extraArgs.Clear();
        foreach (string line in text.Split('\r', '\n')) {
            if (line.Split(':', 2) is [var key, var value]) extraArgs.TryAdd(key, value);
        }
    }
}
