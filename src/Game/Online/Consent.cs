namespace Lanternwood.Game;

/// <summary>Nothing about the player or the device leaves the machine before the privacy notice is agreed to.</summary>
public static class Consent {
    private static readonly Queue<Action> waiting = [];

    public static bool IsGiven => GameManager.agreePrivacy.Value;

    /// <summary>Sends at once, or in the frame of the consent; always in the order of the calls.</summary>
    public static void WhenGiven(Action send) {
        waiting.Enqueue(send);
        if (IsGiven) SendWaiting();
        else if (waiting.Count == 1) PerFrameCallbacker.PerFrameEvent += SendWaiting;
    }

    private static void SendWaiting() {
        if (!IsGiven) return;
        PerFrameCallbacker.PerFrameEvent -= SendWaiting;
        while (waiting.TryDequeue(out var send)) send();
    }
}
