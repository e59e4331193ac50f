namespace Lanternwood.Game;

/// <summary>One ad that a network can show.</summary>
public sealed class AdsUnit;
