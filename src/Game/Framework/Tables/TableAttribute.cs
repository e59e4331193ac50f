using System.Reflection;

namespace Lanternwood.Game;

/// <summary>Where the rows of a type stand: the table's path without its extension.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute(string path) : Attribute {
    public string Path { get; } = path;
    /// <summary>The rows' ids are texts, not numbers.</summary>
    public bool HasTextIds { get; set; }

    public static TableAttribute Of(Type row) =>
        row.GetCustomAttribute<TableAttribute>() ?? throw new InvalidOperationException($"{row.Name} names no table");
}
