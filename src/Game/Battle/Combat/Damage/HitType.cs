namespace Lanternwood.Game;

/// <summary>What something sounds and looks like when it is hit.</summary>
public enum HitType { Base, Stone, Metal, Body, Wood, Blade }
