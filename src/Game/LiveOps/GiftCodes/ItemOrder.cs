namespace Lanternwood.Game;

/// <summary>A gift of single items, each "type|id|number", or "B|row|0" for a box.</summary>
public sealed record ItemOrder(string Code, string Name, bool IsOnceOnly, List<Func<List<BoxUnit>>> Entries) : GiftOrder(Code) {
    public override string Report => Name;

    /// <summary>An entry that names nothing is logged and left out; with no other there is no order.</summary>
    public static ItemOrder? Of(string code, ToleranceJsonData gift) {
        var order = new ItemOrder(code, gift["name"].AsString, gift["once-only"].AsBool, []);
        foreach (string text in gift["item"].IsArray ? GiftCodeManager.Texts(gift["item"]) : []) {
            if (Entry(text.Split('|')) is { } entry) order.Entries.Add(entry);
            else Log.Error($"gift '{order.Name}': '{text}' names nothing that can be granted");
        }
        return order.Entries.Count > 0 ? order : null;
    }

    private static Func<List<BoxUnit>>? Entry(string[] parts) {
        if (parts is not [var kind, var idText, var numberText] || !int.TryParse(idText, out int id)) return null;
        if (kind.StartsWith('B'))
            return StaticGroup<BoxInfo>.GetStaticInfoById(id) is null ? null : () => EquipManager.instance.GetBox(id, isAd: true);
        var unit = new BoxUnit((BoxUnitType)kind.TryParseTo<int>(), id, numberText.TryParseTo<int>());
        return RewardIds.CanBeGranted(unit) ? () => EquipManager.instance.GetSingleCloudBox(unit.type, unit.id, unit.num) : null;
    }

    public override List<BoxUnit>? Take(AutoSaveHashSet<string> used) {
        if (!used.AddAndSave(Code)) return null;
        if (IsOnceOnly && Name.Length > 0 && Name != Code && !used.AddAndSave(Name)) return null;
        return [.. Entries.SelectMany(static draw => draw())];
    }
}
