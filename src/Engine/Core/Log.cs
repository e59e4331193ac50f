namespace Lanternwood.Engine;

/// <summary>The game's one log, on standard error. Two independent switches: all on or off, and errors only.</summary>
public static class Log {
    public enum Kind { Message, Warning, Error }

    public static bool On = true;
    public static bool ErrorsOnly;

    /// <summary>Sees every line that passes the switches, for tests and the developer overlay.</summary>
    public static event Action<Kind, string>? Written;

    public static void Message(string text) => Write(Kind.Message, text);
    public static void Warning(string text) => Write(Kind.Warning, text);
    public static void Error(string text) => Write(Kind.Error, text);
    public static void Exception(Exception error, string where = "") =>
        Write(Kind.Error, where.Length == 0 ? error.ToString() : $"{where}: {error}");

    private static void Write(Kind kind, string text) {
        if (!On || (ErrorsOnly && kind != Kind.Error)) return;
        Written?.Invoke(kind, text);
        Console.Error.WriteLine(kind switch { Kind.Error => "error: " + text, Kind.Warning => "warning: " + text, _ => text });
    }
}
