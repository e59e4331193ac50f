namespace Lanternwood.Game;

/// <summary>A question mark or a fairy on the floor. Which event hides behind a question mark is drawn when the hero touches it.</summary>
public sealed class EventTrigger : Component {
    private const float JumpDelay = 1;

    /// <summary>The newest one.</summary>
    public static EventTrigger? instance { get => field.OrNone(); private set; }

    [Authored] public TriggerKind type = TriggerKind.Event;

    protected override void OnCreated() => instance = this;

    protected override void OnTriggerEnter(Collider other) {
        if (other.Node.Tag != "Player") return;
        switch (type) {
            case TriggerKind.Event: Meet(OpenEvent); break;
            case TriggerKind.EndlessJump: this.DelayCall(JumpDelay, Jump); break;
            case TriggerKind.Fairy: Meet(static () => ADFairyPanel.Open(FairyOffer.Buff)); break;
            case TriggerKind.HealFairy: Meet(static () => ADFairyPanel.Open(FairyOffer.Health)); break;
        }
    }

    private static void Meet(Action open) {
        MusicManager.PlaySound("Sound/sound_event");
        open();
        LevelManager.instance.DestroyALLEvent();
    }

    /// <summary>The event's panel pauses the game; if none opens, play goes on.</summary>
    private static void OpenEvent() {
        if (LevelManager.instance.curLevelData?.type == LevelType.Angel) EventTracker.TrackEvent("eventChoose", "2");
        EventManager.instance?.GetEvent();
    }

    private static void Jump() {
        var level = LevelManager.instance;
        level.JumpEndlessLevel(level.endlessJumpLevel);
        level.endlessJumpLevel = 0;
    }
}
