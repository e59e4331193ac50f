using System.Runtime.InteropServices;
using Lanternwood.Engine;
using Lanternwood.Game;

// Lanternwood [--data DIR] [--language English|Chinese]
string data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lanternwood");
for (int i = 0; i < args.Length; i += 2) {
    switch (args[i], args.ElementAtOrDefault(i + 1)) {
        case ("--data", { } folder): data = folder; break;
        case ("--language", "English"): Device.Locale = "en-US"; break;
        case ("--language", "Chinese"): Device.Locale = "zh-CN"; break;
        default:
            Console.Error.WriteLine("Lanternwood [--data DIR] [--language English|Chinese]");
            return 2;
    }
}
if (!Startup.Init(data, (ulong)DateTime.UtcNow.Ticks)) {
    Console.Error.WriteLine($"Lanternwood is already running with the player data in '{data}', or cannot keep any there");
    return 1;
}
// Whoever ends the program gets an orderly end: the frame is finished and everything saved.
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
Window.Open("Lanternwood", picture: "UIIcon/Lantern");
Sounds.Open();
Window.Run();
Sounds.Close();
AppFolders.Reset();
return 0;

static void Quit(PosixSignalContext signal) {
    signal.Cancel = true;
    Loop.Quit();
}
