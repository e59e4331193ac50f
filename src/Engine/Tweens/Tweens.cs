namespace Lanternwood.Engine;

public enum TweenClock { Game, Real, Step }

public static class Tweens {
    internal static void Reset() { }
    internal static void Tick(TweenClock clock, float delta) { }
}
