namespace Lanternwood.Game;

/// <summary>
/// Stands where the analytics services' libraries would. Nothing leaves the machine: in developer mode the calls go to the log.
/// Until the player has agreed to the privacy notice they wait, in their order.
/// </summary>
public static class AnalyticsServices {
    private static readonly Queue<(EventTrackerPlatform Service, string Call)> waiting = [];

    /// <summary>A call has reached a service.</summary>
    public static event Action<EventTrackerPlatform, string>? Called;

    /// <summary>Those that were started.</summary>
    public static EventTrackerPlatform Available { get; private set; }

    public static void Start(EventTrackerPlatform service, string channel) {
        if (Available == EventTrackerPlatform.None) PerFrameCallbacker.PerFrameEvent += Deliver;
        Available |= service;
        Call(service, $"start {channel}");
    }

    /// <summary>Dropped for a service that was not started.</summary>
    public static void Call(EventTrackerPlatform service, string call) {
        if ((Available & service) == 0) return;
        waiting.Enqueue((service, call));
        Deliver();
    }

    internal static void LogForDevelopers(string line) {
        if (GameManager.instance.Alive() && GameManager.instance.noSDK) Log.Message("EventTracker: " + line);
    }

    private static void Deliver() {
        while (waiting.Count > 0 && GameManager.agreePrivacy.Value) {
            var (service, call) = waiting.Dequeue();
            LogForDevelopers($"{service} <- {call}");
            Called?.Invoke(service, call);
        }
    }
}
