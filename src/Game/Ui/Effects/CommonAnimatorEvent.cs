namespace Lanternwood.Game;

/// <summary>Passes what a clip tells its node on to others, as content lists them.</summary>
public sealed class CommonAnimatorEvent : Component {
    /// <summary>The node whose event is being relayed.</summary>
    public static Node? LastEventSender { get; private set; }

    [Authored] public EventList? AnimatorEventString, AnimatorEventInt, AnimatorEventFloat, AnimatorEvent;
    /// <summary>Called one at a time, by index.</summary>
    [Authored] public EventList? AnimatorEventListIndex;

    [Operation] public void OnAnimatorEventInt(int value) => Relay(AnimatorEventInt, value);
    [Operation] public void OnAnimatorEventString(string text) => Relay(AnimatorEventString, text);
    [Operation] public void OnAnimatorEventFloat(float value) => Relay(AnimatorEventFloat, value);

    [Operation]
    public void OnAnimatorEvent() {
        if (AnimatorEvent is null) return;
        LastEventSender = Node;
        AnimatorEvent.Invoke();
        LastEventSender = null;
    }

    [Operation]
    public void OnAnimatorEventListIndex(int index) {
        if (AnimatorEventListIndex is null) return;
        LastEventSender = Node;
        if (AnimatorEventListIndex.Entries.ElementAtOrDefault(index) is not { } entry)
            throw new InvalidOperationException("CommonAnimatorEvent: There's not enough callbacks for the index!");
        AnimatorEventListIndex.Relay(entry, null);
        LastEventSender = null;
    }

    private void Relay(EventList? listeners, object value) {
        if (listeners is null) return;
        LastEventSender = Node;
        foreach (var entry in listeners.Entries.ToArray()) listeners.Relay(entry, value);
        LastEventSender = null;
    }
}
