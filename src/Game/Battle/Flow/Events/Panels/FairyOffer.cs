namespace Lanternwood.Game;

/// <summary>What a fairy gives for watching an advertisement.</summary>
public enum FairyOffer { Buff = 1, Health }
