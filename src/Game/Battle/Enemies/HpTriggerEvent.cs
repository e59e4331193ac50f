namespace Lanternwood.Game;

/// <summary>Something that happens when an enemy's health has fallen to a share.</summary>
[Record]
public sealed class HpTriggerEvent {
    public float hpTrigger;
    public EventList uEvent = new();
    [Hidden] public float lastTime;
    public float cd;
}
