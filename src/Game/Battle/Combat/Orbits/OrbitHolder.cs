namespace Lanternwood.Game;

/// <summary>The hero's two rings of circling things. Hammers share the ring of the swords.</summary>
public enum OrbitHolder { Swords, Balls }
