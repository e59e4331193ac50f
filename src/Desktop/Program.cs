using System.Runtime.InteropServices;
using Lanternwood.Desktop;
using Lanternwood.Engine;
using Lanternwood.Game;
using Lanternwood.Services;
using SDL;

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
    ComplainOfStart($"its content is missing from '{Resources.Locate()}'", "游戏内容缺失");
    return 1;
}
if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _)) {
    ComplainOfStart("libfontconfig1 is missing", "缺少 libfontconfig1");
    return 1;
}
if (!DataFolderLock.Take(data)) {
    // Whoever started the game twice by mistake sees the first one, and needs no box.
    if (new FileInfo(Path.Combine(data, DataFolderLock.FileName)) is { Exists: true, IsReadOnly: false })
        Console.Error.WriteLine($"Lanternwood is already running with the player data in '{data}', or cannot keep any there");
    else ComplainOfStart($"it cannot keep player data in '{data}'", $"无法在“{data}”中保存玩家数据");
    return 1;
}
// Opening the window takes about as long as setting the game up, so both happen at once.
var settingUp = Task.Run(static () => {
    Startup.SetUp((ulong)DateTime.UtcNow.Ticks, builtInServices: BuiltInServices.Open);
    Startup.PreloadTitle();
});
Window.Open("Lanternwood", complain: static why => ComplainOfStart(why, "需要显示器和 OpenGL 3.3"));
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
    // A system that shuts down waits for nobody.
    if (isEndedBySignal) Log.Error(fault);
    else {
        Complain(fault + "\nPlease make room, then press OK.", $"未能将最新进度保存到“{data}”，磁盘是否已满？\n请先腾出空间，再点击“OK”。");
        DataCoder.Flush();
    }
}
DataFolderLock.Release();
return DataCoder.IsAllWritten ? 0 : 1;

void Quit(PosixSignalContext signal) {
    isEndedBySignal = true;
    // Once the window is closed, only a message box can be left. It would not hear of the signal, which therefore ends the program at once.
    signal.Cancel = Window.IsOpen;
    Loop.Quit();
}

static void ComplainOfStart(string why, string inChinese) => Complain($"Lanternwood cannot start:\n{why}", $"《提灯之森》无法启动：\n{inChinese}。");

// In a box of the system's too: who started the game from a desktop sees no log.
static unsafe void Complain(string why, string inChinese) {
    Log.Error(why);
    // The English stays, since on Linux such a box may lack Chinese letters.
    string text = Device.Language.StartsWith("Chinese", StringComparison.Ordinal) ? $"{inChinese}\n\n{why}" : why;
    SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Lanternwood", text, null);
}
