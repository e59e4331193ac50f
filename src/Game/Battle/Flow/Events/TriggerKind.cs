namespace Lanternwood.Game;

/// <summary>What touching an <see cref="EventTrigger"/> does.</summary>
public enum TriggerKind { Event = 1, EndlessJump, Fairy, HealFairy }
