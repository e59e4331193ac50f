using System.Text.RegularExpressions;

namespace Lanternwood.Game;

public static partial class VekUtils {
    /// <summary>Puts the text at every match. False if there is no match.</summary>
    public static bool InsertOrReplaceString(ReplaceMode replaceMode, ref string inStr, string findStr, string insertOrReplaceStr, bool useRegex) {
        var search = new Regex(useRegex ? findStr : Regex.Escape(findStr));
        if (!search.IsMatch(inStr)) return false;
        inStr = search.Replace(inStr, match => replaceMode switch {
            ReplaceMode.Replace => insertOrReplaceStr,
            ReplaceMode.Before => insertOrReplaceStr + match.Value,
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
