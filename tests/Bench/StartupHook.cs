using System.Reflection;

/// <summary>The runtime calls this in a program that it is told to watch, before its first line.</summary>
internal static class StartupHook {
    public static void Initialize() {
        // The game's own list of assemblies does not name the bot.
        Assembly.LoadFrom(Path.Combine(AppContext.BaseDirectory, "Lanternwood.Bot.dll"));
        new Thread(Lanternwood.Bench.Start.Watch) { IsBackground = true }.Start();
    }
}
