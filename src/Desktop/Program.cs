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
    Window.Complain($"Lanternwood cannot start: its content is missing from '{Resources.Locate()}'");
    return 1;
}
if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _)) {
    Window.Complain("Lanternwood cannot start: libfontconfig1 is missing");
    return 1;
}
if (!DataFolderLock.Take(data)) {
    // No box for who clicked twice to start it.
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
bool isEndedBySignal = false;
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
if (!DataCoder.IsAllWritten) {
    string fault = $"Lanternwood could not save the last progress in '{data}'; is the disk full?";
    // As long as the player reads this, the game goes on trying. A system that shuts down waits for nobody.
    if (isEndedBySignal) Log.Error(fault);
    else Window.Complain(fault + " Please make room, then press OK.");
}
DataFolderLock.Release();
return DataCoder.IsAllWritten ? 0 : 1;

void Quit(PosixSignalContext signal) {
    isEndedBySignal = true;
    // Without the window only a message box is left, which hears of no signal: that one ends the program at once.
    signal.Cancel = Window.IsOpen;
    Loop.Quit();
}
