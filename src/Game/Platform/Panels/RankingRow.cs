using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;

namespace Lanternwood.Game;

/// <summary>A line of the table on a ranking's web page.</summary>
public sealed partial record RankingRow(string Rank, string Name, string Score, bool IsOwn) {
    private const int MostRows = 100, LongestName = 16;

    public static List<RankingRow> Parse(string page) =>
        [.. TableRow().Matches(page).Take(MostRows)
            .Select(static row => new RankingRow(Cell(row, "rank"), Shorten(Cell(row, "name")), Cell(row, "score"), row.Groups["own"].Success))];

    private static string Shorten(string name) =>
        new StringInfo(name) is { LengthInTextElements: > LongestName } letters ? letters.SubstringByTextElements(0, LongestName - 1) + "…" : name;

    // Other players choose their names, so no markup gets through to a label.
    private static string Cell(Match row, string name) => WebUtility.HtmlDecode(row.Groups[name].Value).Replace('<', '‹');

    [GeneratedRegex("""<tr(?<own> class="own")?>\s*<td>(?<rank>[^<]*)</td>\s*<td>(?<name>[^<]*)</td>\s*<td>(?<score>[^<]*)</td>""")]
    private static partial Regex TableRow();
}
