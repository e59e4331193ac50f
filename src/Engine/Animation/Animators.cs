namespace Lanternwood.Engine;

public static class Animators {
    internal static void Reset() { }
    internal static void Tick() { }
}
