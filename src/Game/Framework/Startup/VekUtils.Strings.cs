using System.Text.RegularExpressions;

namespace Lanternwood.Game;

public static partial class VekUtils {
    /// <summary>At every match: 0 replaces it, 1 puts the text before it, anything else behind it. False if there is no match.</summary>
    public static bool InsertOrReplaceString(int replaceMode, ref string inStr, string findStr, string insertOrReplaceStr, bool useRegex) {
        var search = new Regex(useRegex ? findStr : Regex.Escape(findStr));
        if (!search.IsMatch(inStr)) return false;
        inStr = search.Replace(inStr, match => replaceMode switch {
            0 => insertOrReplaceStr,
            1 => insertOrReplaceStr + match.Value,
            _ => match.Value + insertOrReplaceStr,
        });
        return true;
    }

    public static string ReplaceFirstString(string inputString, string toBeReplaceString, string replacement, bool isRegex) {
        if (isRegex) return new Regex(toBeReplaceString).Replace(inputString, replacement, 1);
        int place = inputString.IndexOf(toBeReplaceString, StringComparison.Ordinal);
        return place < 0 ? inputString : ReplaceStringByIndex(inputString, place, toBeReplaceString.Length, replacement);
    }

    public static string ReplaceStringByIndex(string inputString, int startIndex, int replaceCount, string replacement) =>
        string.Concat(inputString.AsSpan(0, startIndex), replacement, inputString.AsSpan(startIndex + replaceCount));
}
