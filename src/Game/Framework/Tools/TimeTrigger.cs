namespace Lanternwood.Game;

/// <summary>Only holds timed actions; <see cref="PerFrameCallbacker.DelayCall"/> is what runs one.</summary>
public sealed class TimeTrigger : Component {
    public readonly record struct TimeTriggerArgs(WeakHolder target, float triggerTime, Action triggerAct, bool unscleEffect);

    public readonly List<TimeTriggerArgs> triggers = [];
}
