namespace Lanternwood.Engine;

public static class Layout {
    internal static void Reset() { }
    public static void Run() { }
}
