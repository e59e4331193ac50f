namespace Lanternwood.Game;

/// <summary>The store channel's login. This build is sold by no channel, so there is nothing to wait for.</summary>
public static class ChannelLoginManager {
    public static bool IsInit { get; private set; }
    public static event Action? OnInitEvent;

    public static void Init() {
        if (IsInit) return;
        IsInit = true;
        OnInitEvent?.Invoke();
    }
}
