namespace Lanternwood.Game;

/// <summary>What a floating number stands for; it decides the colour.</summary>
public enum DamageKind { Miss, Normal, Heal = 4, Protected, Poison, Fire, Thunder, Ice, Skill }
