using System.Text;
using Lanternwood.Engine;

namespace Lanternwood.Desktop;

/// <summary>Writes what goes to standard error into the data folder too, for players who started the game without a console.</summary>
internal sealed class LogFile(string folder) : TextWriter {
    // An error in every frame must not fill the disk. Each game keeps its first errors, which tell the most, and its crash.
    private const long MostBytes = 1 << 20;

    private readonly TextWriter console = Console.Error;
    private readonly string path = Path.Combine(folder, "log.txt");
    private long written;

    public override Encoding Encoding => console.Encoding;

    public static void Open(string folder) {
        var log = new LogFile(folder);
        Console.SetError(log);
        // The runtime writes what nobody caught to the console alone.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Append($"error: {crash.ExceptionObject}{log.NewLine}", isCrash: true);
    }

    public override void Write(char letter) => Write(letter.ToString());
    public override void WriteLine(string? line) => Write(line + NewLine);
    public override void Write(string? text) {
        try { console.Write(text); }
        catch (IOException) { } // The terminal that the game was started from may be closed by now.
        Append(text);
    }

    private void Append(string? text, bool isCrash = false) {
        if (written > MostBytes && !isCrash) return;
        try {
            Directory.CreateDirectory(folder);
            // A second game on the same data only says that it can't run, and leaves the first one's errors alone.
            bool isOurs = Device.DataFolder.Length > 0;
            if (written == 0 && isOurs && new FileInfo(path) is { Exists: true, Length: > MostBytes } full) SetAside(full);
            string line = $"{DateTime.Now:s} {text}";
            File.AppendAllText(path, line);
            written += Encoding.UTF8.GetByteCount(line);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException) {
            // A game that can't write there says so on the console.
        }
    }

    private void SetAside(FileInfo full) {
        try { full.MoveTo(Path.Combine(folder, "log.old.txt"), overwrite: true); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
            // Another program may have the older one open. Then the full one is continued.
        }
    }
}
