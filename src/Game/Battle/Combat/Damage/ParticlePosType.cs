namespace Lanternwood.Game;

/// <summary>Where an effect sits on a fighter.</summary>
public enum ParticlePosType { None, Head, Center, Foot }
