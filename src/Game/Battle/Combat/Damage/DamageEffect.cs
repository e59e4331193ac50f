namespace Lanternwood.Game;

/// <summary>How hard a hit struck; it decides the size and the mark of its floating number.</summary>
public enum DamageEffect { Plain = 1, Crit, HeadShot, Kill, Heal, Element }
