namespace Lanternwood.Engine;

public static class Sounds {
    internal static void Reset() { }
    internal static void Tick(float realDelta) { }
}
