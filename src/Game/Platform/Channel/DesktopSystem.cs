namespace Lanternwood.Game;

/// <summary>What stands in for the phone's own services on a desktop.</summary>
public static class DesktopSystem {
    public const int ApiVersion = 30;

    public static bool HasCommonAdsPermissions { get; set; } = true;

    /// <summary>A call that means nothing on a desktop was made, by its native name.</summary>
    public static event Action<string>? Ignored;

    public static void RequestCommonAdsPermissions() => SendMessage(delay: 0, SDKManager.PermissionsResultEvent);

    internal static void Ignore(string call) => Ignored?.Invoke(call);

    /// <summary>Sends an event's name and fields to the game, never inside the call that asked.</summary>
    internal static void SendMessage(float delay, params string[] parts) {
        var receiver = PerFrameCallbacker.Instance;
        receiver.DelayCall(delay, () => receiver.OnPlatformMessage(string.Join(PerFrameCallbacker.PlatformEventDelims, parts)));
    }
}
