namespace Lanternwood.Game;

/// <summary>Whether a hit counts as an ordinary attack or as a skill; some talents raise only one of them.</summary>
public enum DamageBonusType { None, Normal, Skill }
