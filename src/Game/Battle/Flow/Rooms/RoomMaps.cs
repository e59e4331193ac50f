namespace Lanternwood.Game;

/// <summary>Makes templates of drawn maps. A room that cannot be played gives way to another one, so that a run goes on.</summary>
public static class RoomMaps {
    public const string Extension = ".room";
    private const string Meadow = """
        ...........
        ...........
        ...........
        ..1..1..1..
        ...........
        ...1...1...
        ..1..1..1..
        ...........
        ...........
        ...........
        ...........
        ...........
        ...........
        """;

    public static void Init() {
        Templates.Form("LevelMap/", Room);
        Templates.Form("Chapter/", static path => Read(path, false, path));
    }

    private static Template Room(string path) {
        if (Read(path, true, path) is { } room) return room;
        if (Resources.File(path, Extension) is null) Resources.ReportError(path + Extension, 0, "there is no such room");
        string folder = path[..path.LastIndexOf('/')];
        // Not always the same one: the next in the folder.
        var others = Resources.In(folder, Extension);
        int next = Math.Max(others.FindIndex(o => string.CompareOrdinal(o, path) > 0), 0);
        for (int i = 0; i < others.Count; i++) {
            string other = others[(next + i) % others.Count];
            if (!other.Equals(path, StringComparison.OrdinalIgnoreCase) && Read(other, true, path) is { } stand) return stand;
        }
        return Template.FromText(RoomMap.Unfold(Meadow, path, Name(path), RoomSigns.Read(Chapter(path)), true)!, path);
    }

    private static Template? Read(string file, bool isRoom, string path) =>
        Resources.Text(file, Extension) is { } text && RoomMap.Unfold(text, file, Name(path), RoomSigns.Read(Chapter(file)), isRoom) is { } xml
            ? Template.FromText(xml, path)
            : null;

    private static string Name(string path) => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>From "LevelMap/Chapter2/..." or "Chapter/2/...".</summary>
    private static int Chapter(string path) {
        string part = path.Split('/')[1];
        return int.TryParse(part.AsSpan(part.StartsWith("Chapter", StringComparison.OrdinalIgnoreCase) ? 7 : 0), out int chapter) ? chapter : 1;
    }
}
