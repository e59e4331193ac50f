using System.Runtime.InteropServices;
using Lanternwood.Desktop;
using Lanternwood.Engine;
using Lanternwood.Game;
using Lanternwood.Services;

// Lanternwood [--data DIR] [--language English|Chinese]
string data = Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Lanternwood");
for (int i = 0; i < args.Length; i += 2) {
    switch (args[i], args.ElementAtOrDefault(i + 1)) {
        case ("--data", { } folder): data = folder; break;
        case ("--language", "English"): Device.Locale = "en-US"; break;
        case ("--language", "Chinese"): Device.Locale = "zh-CN"; break;
        default:
            LogFile.Open(data);
            Console.Error.WriteLine("Lanternwood [--data DIR] [--language English|Chinese]");
            return 2;
    }
}
LogFile.Open(data);
if (!Directory.Exists(Path.Combine(Resources.Locate(), "table"))) {
    Console.Error.WriteLine($"Lanternwood cannot start: its content is missing from '{Resources.Locate()}'");
    return 1;
}
if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _)) {
    Console.Error.WriteLine("Lanternwood cannot start: libfontconfig1 is missing");
    return 1;
}
if (!DataFolderLock.Take(data)) {
    Console.Error.WriteLine($"Lanternwood is already running with the player data in '{data}', or cannot keep any there");
    return 1;
}
// Opening the window takes about as long as setting the game up, so both happen at once.
var settingUp = Task.Run(static () => {
    Startup.SetUp((ulong)DateTime.UtcNow.Ticks, builtInServices: BuiltInServices.Open);
    Startup.PreloadTitle();
});
Window.Open("Lanternwood");
settingUp.Wait();
// A signal ends the program in order: the frame is finished and everything saved.
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
Window.SetIcon("UIIcon/Lantern");
Sounds.Open();
// By then the title stands. Earlier, the two would wait for each other.
const int frameToCompileIn = 5;
Window.Run(between: static () => {
    if (Time.Frame == frameToCompileIn) EarlyCompiler.Start(typeof(Startup).Assembly, typeof(Loop).Assembly);
});
DataFolderLock.Release();
if (DataCoder.IsAllWritten) return 0;
Console.Error.WriteLine($"Lanternwood could not save the last progress in '{data}'; is the disk full?");
return 1;

static void Quit(PosixSignalContext signal) {
    signal.Cancel = true;
    Loop.Quit();
}
