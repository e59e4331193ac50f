/// <summary>The runtime calls this in a program that it is told to watch, before its first line.</summary>
internal static class StartupHook {
    public static void Initialize() => new Thread(Lanternwood.Bench.Start.Watch) { IsBackground = true }.Start();
}
