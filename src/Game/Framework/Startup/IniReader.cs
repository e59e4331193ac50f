using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>Sections of key=value lines. Nothing is trimmed, and a line with a "#" anywhere is a comment.</summary>
public sealed class IniReader {
    private JsonObject jsonKeyValues = [];

    /// <summary>Sections by name, each with its values as texts.</summary>
    public ToleranceJsonData keyValues { get; private set; } = new();

    public static IniReader? ReadFromResource(string filePath) => ReadFromString(DataCoder.GetStringFromAssetsResources(filePath));

    public static IniReader? ReadFromFile(string filePath) =>
        SafeFolder.ReadFile(filePath) is { } bytes ? ReadFromString(DataCoder.textEncoding.GetString(bytes).TrimStart('\uFEFF')) : null;

    public static IniReader? ReadFromString(string? text) {
        if (text is null) return null;
        var reader = new IniReader();
        reader.Parse(text);
        return reader;
    }

    public void Parse(string text) {
        jsonKeyValues = [];
        keyValues = new(jsonKeyValues);
        JsonObject? section = null;
        foreach (string piece in text.Split(['[', ']', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries)) {
            if (piece.Contains('#')) continue;
            int equals = piece.IndexOf('=');
            if (equals < 0) section = SectionNamed(piece);
            else if (section is not null) section[piece[..equals]] = piece[(equals + 1)..];
        }
    }

    private JsonObject SectionNamed(string name) {
        jsonKeyValues[name] ??= new JsonObject();
        return jsonKeyValues[name]!.AsObject();
    }
}
