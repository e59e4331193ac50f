namespace Lanternwood.Engine;

/// <summary>All templates by resource path.</summary>
public static class Templates {
    private static readonly Dictionary<string, Template?> known = new(StringComparer.OrdinalIgnoreCase);

    private static readonly Dictionary<string, Func<string, Template?>> forms = new(StringComparer.OrdinalIgnoreCase);

    internal static void Reset() {
        lock (known) known.Clear();
    }

    /// <summary>
    /// Templates below a folder ("Song/") may have a form of their own, read by <paramref name="read"/> from their path. XML goes first.
    /// </summary>
    public static void Form(string folder, Func<string, Template?> read) {
        lock (known) forms[folder] = read;
    }

    /// <summary>Null, without a log line, if there is no such file.</summary>
    public static Template? Load(string path) {
        lock (known) {
            if (known.TryGetValue(path, out var template)) return template;
            string? xml = Resources.Text(path, ".xml");
            string folder = path[..(path.IndexOf('/') + 1)];
            template = xml is not null ? TemplateReader.Read(xml, path) : forms.GetValueOrDefault(folder)?.Invoke(path);
            known[path] = template;
            return template;
        }
    }

    /// <summary>A template made by code under a path of its own.</summary>
    public static void Define(string path, Template? template) {
        lock (known) known[path] = template;
    }

    /// <summary>But for the scenes': nobody changes them, and to build the menu's anew takes some 30 ms.</summary>
    internal static void DropChanges() {
        KeyValuePair<string, Template?>[] all;
        // A worker that builds one of them may need others from here, so this must not stay locked while that one is waited for.
        lock (known) all = [.. known];
        foreach (var (path, template) in all) {
            if (!path.StartsWith("Scene/", StringComparison.OrdinalIgnoreCase)) template?.DropChanges();
        }
    }
}
