namespace Lanternwood.Game;

/// <summary>Something that happens when an enemy's health has fallen to a share.</summary>
[Record]
public sealed class HpTriggerEvent {
    [Authored] public float hpTrigger;
    [Authored] public EventList uEvent = new();
    public float lastTime = Time.Never;
    [Authored] public float cd;
}
