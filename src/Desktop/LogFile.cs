using System.Text;

namespace Lanternwood.Desktop;

/// <summary>Writes what goes to standard error into the data folder too, for players who started the game without a console.</summary>
internal sealed class LogFile(string folder) : TextWriter {
    // An error in every frame must not fill the disk.
    private const long MostBytes = 1 << 20;

    private readonly TextWriter console = Console.Error;
    private readonly string path = Path.Combine(folder, "log.txt");
    private bool hasWritten;

    public override Encoding Encoding => console.Encoding;

    public static void Open(string folder) {
        var log = new LogFile(folder);
        Console.SetError(log);
        // The runtime writes what nobody caught to the console alone.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Append($"error: {crash.ExceptionObject}{log.NewLine}");
    }

    public override void Write(char letter) => Write(letter.ToString());
    public override void WriteLine(string? line) => Write(line + NewLine);
    public override void Write(string? text) {
        console.Write(text);
        Append(text);
    }

    private void Append(string? text) {
        try {
            Directory.CreateDirectory(folder);
            if (new FileInfo(path) is { Exists: true, Length: > MostBytes }) {
                // The first errors tell the most, so a full log is begun anew by the next start only.
                if (hasWritten) return;
                File.Delete(path);
            }
            hasWritten = true;
            File.AppendAllText(path, $"{DateTime.Now:s} {text}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException) { } // A game that can't write there says so on the console.
    }
}
