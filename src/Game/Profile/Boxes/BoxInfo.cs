namespace Lanternwood.Game;

/// <summary>A row of the box table. Its <see cref="type"/> has no effect.</summary>
[Table("table/table_box")]
public sealed class BoxInfo : CheckedInfo {
    public int type;
    /// <summary>What is drawn from when the box is opened for an ad, and for diamonds.</summary>
    public List<BoxUnit> weightInfo = [], diamondInfo = [];
    /// <summary>Prices, one for each ten account levels.</summary>
    public List<int> diamondNum = [];

    // A wrong unit costs only itself, not its whole list.
    protected override bool Take(string column, string cell) {
        if (column is not (nameof(weightInfo) or nameof(diamondInfo))) return false;
        var units = column == nameof(weightInfo) ? weightInfo : diamondInfo;
        foreach (string text in cell.Split(';', StringSplitOptions.RemoveEmptyEntries)) {
            if (text.Split('|').Select(static part => int.TryParse(part, out int number) ? number : -1).ToArray() is [> 0, >= 0, > 0, >= 0])
                units.Add(text.ParseTo<BoxUnit>());
            else Fault($"{column} '{text}'");
        }
        return true;
    }
}
