using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternwood.Game;

/// <summary>Puts the figures of a table's row into a text that names its columns: "Attack +{basis/10}%, {100-adds/10}% slower".</summary>
public static partial class RowFigures {
    /// <param name="column">The number that stands in the table; none for an unknown column.</param>
    public static string FillIn(string text, Func<string, decimal?> column) => Figure().Replace(text, match => {
        string name = match.Groups["column"].Value;
        if (column(name) is not { } figure) {
            Log.Error($"there is no column '{name}' for the text '{text}'");
            return match.Value;
        }
        foreach (var (sign, number) in match.Groups["sign"].Captures.Zip(match.Groups["number"].Captures, static (sign, number) => (sign.Value, decimal.Parse(number.Value, CultureInfo.InvariantCulture))))
            figure = sign switch { "*" => figure * number, "/" => figure / number, _ => figure - number };
        if (match.Groups["whole"] is { Success: true, Value: var whole }) figure = decimal.Parse(whole, CultureInfo.InvariantCulture) - figure;
        return figure.ToString("0.##", CultureInfo.InvariantCulture);
    });

    [GeneratedRegex(@"\{((?<whole>\d+)-)?(?<column>[a-z]+)((?<sign>[*/-])(?<number>\d+))*\}")]
    private static partial Regex Figure();
}
