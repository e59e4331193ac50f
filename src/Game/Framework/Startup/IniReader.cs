using System.Text.Json.Nodes;

namespace Lanternwood.Game;

/// <summary>Sections of key=value lines. Nothing is trimmed unless asked, and a line with a "#" anywhere is a comment.</summary>
public sealed class IniReader {
    private JsonObject jsonKeyValues = [];

    /// <summary>Sections by name, each with its values as texts.</summary>
    public ToleranceJsonData keyValues { get; private set; } = new();

    public static IniReader? ReadFromResource(string filePath) => ReadFromString(DataCoder.GetStringFromAssetsResources(filePath));

    public static IniReader? ReadFromFile(string filePath, StringSplitOptions trim = StringSplitOptions.None) =>
        SafeFolder.ReadFile(filePath) is { } bytes ? ReadFromString(DataCoder.textEncoding.GetString(bytes).TrimStart('\uFEFF'), trim) : null;

    public static IniReader? ReadFromString(string? text, StringSplitOptions trim = StringSplitOptions.None) {
        if (text is null) return null;
        var reader = new IniReader();
        reader.Parse(text, trim);
        return reader;
    }

    public void Parse(string text, StringSplitOptions trim = StringSplitOptions.None) {
        jsonKeyValues = [];
        keyValues = new(jsonKeyValues);
        JsonObject? section = null;
        foreach (string piece in text.Split(['[', ']', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries | trim)) {
            if (piece.Contains('#')) continue;
            if (piece.Split('=', 2, trim) is not [var name, var value]) section = SectionNamed(piece);
            else if (section is not null) section[name] = value;
        }
    }

    private JsonObject SectionNamed(string name) {
        jsonKeyValues[name] ??= new JsonObject();
        return jsonKeyValues[name]!.AsObject();
    }
}
