namespace Lanternwood.Engine;

public static class Pointer {
    internal static void Reset() { }
    internal static void Dispatch() { }
}
