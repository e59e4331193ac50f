namespace Lanternwood.Engine;

/// <summary>All models by resource path.</summary>
public static class Models {
    // Loud on purpose: nobody should ship with it in the room.
    private const string StandIn = """
        scale 1.5
        lean 25
        part body at 0 .6 0
        box 0 0 0 .5 .5 .5 .15 #FF4FD8
        ring 0 .15 .5 .2 .07 #FFFFFF turn 90 0 0
        ball 0 -.28 .5 .09 #FFFFFF
        """;

    private const string Extension = ".clay";

    private static readonly Dictionary<string, Model> known = new(StringComparer.OrdinalIgnoreCase);

    internal static void Reset() {
        lock (known) {
            foreach (var model in known.Values) model.Release();
            known.Clear();
        }
        // Content that names a missing one hears of it at its own line.
        Fields.Asset(path => Resources.File(path, Extension) is null ? null : Load(path), Missing);
    }

    /// <summary>A visible stand-in, and a word in the log, if there is no such file.</summary>
    public static Model Load(string path) {
        lock (known) {
            if (known.TryGetValue(path, out var model)) return model;
            if (Resources.Text(path, Extension) is { } text) return known[path] = ModelReader.Read(text, path);
            Resources.ReportError(path + Extension, 0, "there is no such model");
            return known[path] = Missing(path);
        }
    }

    internal static Model Missing(string path) => ModelReader.Read(StandIn, path);
}
