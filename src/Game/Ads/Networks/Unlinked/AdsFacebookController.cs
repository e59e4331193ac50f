namespace Lanternwood.Game;

/// <summary>Built without the network's library: every load fails at once.</summary>
public sealed class AdsFacebookController : AdsController;
