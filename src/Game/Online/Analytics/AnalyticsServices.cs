namespace Lanternwood.Game;

/// <summary>
/// Stands where the analytics services' libraries would. Nothing leaves the machine: in developer mode the calls go to the log.
/// Until the player has agreed to the privacy notice they wait, in their order.
/// </summary>
public static class AnalyticsServices {
    /// <summary>A call has reached a service.</summary>
    public static event Action<EventTrackerPlatform, string>? Called;

    /// <summary>Those that were started.</summary>
    public static EventTrackerPlatform Available { get; private set; }

    public static void Start(EventTrackerPlatform service, string channel) {
        Available |= service;
        Call(service, $"start {channel}");
    }

    /// <summary>Dropped for a service that was not started.</summary>
    public static void Call(EventTrackerPlatform service, string call) {
        if ((Available & service) == 0) return;
        Consent.WhenGiven(() => {
            LogForDevelopers($"{service} <- {call}");
            Called?.Invoke(service, call);
        });
    }

    internal static void LogForDevelopers(string line) {
        if (GameManager.instance.Alive() && GameManager.instance.noSDK) Log.Message("EventTracker: " + line);
    }
}
