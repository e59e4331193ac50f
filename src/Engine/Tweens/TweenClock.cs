namespace Lanternwood.Engine;

/// <summary>Which time a tween counts: the game's, which can slow down and stop, the real one, or physics steps.</summary>
public enum TweenClock { Game, Real, Step }
