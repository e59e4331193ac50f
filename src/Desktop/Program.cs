using Lanternwood.Engine;
using Lanternwood.Game;

int data = Array.IndexOf(args, "--data") + 1;
string folder = data > 0 && data < args.Length ? args[data]
    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lanternwood");
if (!AppFolders.Init(folder)) {
    Console.Error.WriteLine($"Lanternwood is already running with the progress in {folder}");
    return 1;
}
StoredSettings.Init();
Cache.Folder = Path.Combine(folder, "cache");
DataCoder.Init();

Loop.Init(Resources.Locate(), (ulong)DateTime.UtcNow.Ticks);
VekUtils.Init();
Window.Open("Lanternwood");
Sounds.Open();
Window.Run();
Sounds.Close();
return 0;
