namespace Lanternwood.Game;

/// <summary>One item of a server's gift, in the server's texts.</summary>
public struct GiftItemInfo {
    public string type, id, number, args;

    public readonly int Type => type.TryParseTo<int>();
    public readonly int ID => id.TryParseTo<int>();
    public readonly int Number => number.TryParseTo<int>();

    /// <summary>From one text "type|id|number|args", or an array of them; none if there is no such text.</summary>
    public static List<GiftItemInfo>? CreateInfosWithItemJson(ToleranceJsonData jsonData) {
        List<GiftItemInfo> items = [
            .. from text in GiftCodeManager.Texts(jsonData)
               let parts = text.Split('|', 4, StringSplitOptions.RemoveEmptyEntries)
               where parts.Length >= 3
               select new GiftItemInfo { type = parts[0], id = parts[1], number = parts[2], args = parts.ElementAtOrDefault(3) ?? "" },
        ];
        return items.Count > 0 ? items : null;
    }

    public static List<GiftItemInfo>? CreateInfosWithItemsString(string jsonStr) => CreateInfosWithItemJson(DataCoder.GetJsonFromString(jsonStr));
}
