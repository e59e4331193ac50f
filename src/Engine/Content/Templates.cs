namespace Lanternwood.Engine;

/// <summary>All templates by resource path.</summary>
public static class Templates {
    private static readonly Dictionary<string, Template?> known = new(StringComparer.OrdinalIgnoreCase);

    internal static void Reset() { lock (known) known.Clear(); }

    /// <summary>None, silently, if there is no such file.</summary>
    public static Template? Load(string path) {
        lock (known) {
            if (known.TryGetValue(path, out var template)) return template;
            string? xml = Resources.Text(path, ".xml");
            return known[path] = xml is null ? null : TemplateReader.Read(xml, path);
        }
    }

    /// <summary>A template made by code under a path of its own.</summary>
    public static void Define(string path, Template? template) { lock (known) known[path] = template; }

    internal static void DropChanges() {
        lock (known) foreach (var template in known.Values) template?.DropChanges();
    }
}
