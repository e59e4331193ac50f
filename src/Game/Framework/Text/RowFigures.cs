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
        foreach (var (sign, operand) in match.Groups["sign"].Captures.Zip(match.Groups["number"].Captures)) {
            decimal number = Parse(operand);
            figure = sign.Value switch {
                "*" => figure * number,
                "/" => figure / number,
                _ => figure - number,
            };
        }
        if (match.Groups["whole"] is { Success: true } whole) figure = Parse(whole) - figure;
        return figure.ToString("0.##", CultureInfo.InvariantCulture);
    });

    private static decimal Parse(Capture number) => decimal.Parse(number.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\{((?<whole>\d+)-)?(?<column>[a-z]+)((?<sign>[*/-])(?<number>\d+))*\}")]
    private static partial Regex Figure();
}
