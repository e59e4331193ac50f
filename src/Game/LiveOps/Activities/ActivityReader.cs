using System.Globalization;
using System.Text.Json;

namespace Lanternwood.Game;

/// <summary>Reads one pack of the server's list. What is wrong with it is logged behind its title.</summary>
internal sealed class ActivityReader {
    /// <summary>The operators write clock times of UTC+8.</summary>
    private const int ServerZoneSeconds = 28800;
    private const int SecondsPerHour = 3600, SecondsPerDay = 86400, ReturnPackEnd = 57600;

    private static readonly Dictionary<string, PlayerRole> heroKeys = new() {
        ["Alice"] = PlayerRole.ALICE,
        ["Alibaba"] = PlayerRole.ALIBABA,
        ["Elsa"] = PlayerRole.Elsa,
        ["Thor"] = PlayerRole.Bobby,
    };

    private static readonly Dictionary<string, PlayerRole> propKeys = new() {
        ["LittleRedWepon"] = PlayerRole.LittleRedRidingHood,
        ["AliceWepon"] = PlayerRole.ALICE,
        ["AlibabaWepon"] = PlayerRole.ALIBABA,
        ["ElsaWepon"] = PlayerRole.Elsa,
        ["ThorWepon"] = PlayerRole.Bobby,
    };

    private readonly ActivtyData pack = new();
    private readonly List<ActivityOptionalParam> targeting = [];

    /// <summary>None for a pack that must be left out.</summary>
    public static ActivtyData? Read(ToleranceJsonData json) {
        var reader = new ActivityReader();
        try {
            reader.ReadOffer(json);
            reader.ReadItems(json["gameitems"]);
            reader.ReadTargeting(DataCoder.GetJsonFromString(json["extradata"].AsString));
            return reader.pack;
        }
        catch (FormatException fault) {
            reader.Report(fault.Message);
            return null;
        }
    }

    private void Report(string reason) => Log.Error(pack.title + reason);

    private void ReadOffer(ToleranceJsonData json) {
        int timeZoneSeconds = WebTime.timeZoneSpan.Hours * SecondsPerHour - ServerZoneSeconds;
        pack.activityid = json["activityid"].AsString;
        pack.priceid = json["priceid"].AsString;
        pack.price = json["price"].AsString;
        pack.originalprice = json["originalprice"].AsString;
        pack.title = json["title"].AsString;
        pack.activityinfo = json["activityinfo"].AsString;
        pack.starttime = json["starttime"].AsLong - timeZoneSeconds;
        pack.endtime = json["endtime"].AsLong - timeZoneSeconds;
        if (pack.activityid.Length == 0 || pack.PriceEntry.price is not (> 0 and < float.PositiveInfinity))
            throw new FormatException(":no id or no price");
    }

    private void ReadItems(ToleranceJsonData list) {
        list.ForEachInArray((_, json) => {
            var item = new ActivityItemData(json["itemid"].AsString, json["itemname"].AsString, json["iteminfo"].AsString, json["num"].AsInt);
            if (item.Info is { } info && RewardIds.CanBeGranted(info.ToUnit())) pack.items.Add(item);
            else Report(":无法找到道具" + item.iteminfo);
            return true;
        });
        if (pack.items.Count == 0) throw new FormatException("items.count = 0");
    }

    private void ReadTargeting(ToleranceJsonData json) {
        json.ForEachInMap((key, value) => {
            targeting.Add(new(key, value));
            return true;
        });
        try { pack.sortPriority = Number("SortPriority") ?? pack.sortPriority; }
        catch (FormatException fault) { Report(fault.Message); }
        pack.Tableversion = Number("Tableversion") ?? pack.Tableversion;
        pack.Substitute = Number("Substitute") ?? 0;
        pack.alternate = Text("Alternate") ?? "";
        pack.playDay = Range<int>("PlayDay", "Playday", isLenient: true);
        pack.returnPack = Range<int>("ReturnPack", "Playday", isLenient: true);
        if (!Param("ReturnPack").HasError) pack.endtime = (long)WebTime.NowUnixLocalDays * SecondsPerDay + ReturnPackEnd;
        pack.startDay = Range<int>("StartDay", "Playday");
        pack.playerLevel = Range<int>("PlayerLevel", "Playday");
        pack.PaidPlayers = Range<float>("PaidPlayers", "Playday");
        pack.DiamondsNumber = Range<long>("DiamondsNumber", "DiamondsNumber");
        pack.CoinsNumber = Range<long>("CoinsNumber", "CoinsNumber");
        foreach (var (key, hero) in heroKeys) pack.heroes[hero] = Number(key) ?? ActivtyData.Either;
        foreach (var (key, hero) in propKeys) pack.heroProps[hero] = Number(key) ?? ActivtyData.Either;
        pack.Level = SlotRanges("Level", isLenient: true);
        pack.Quality = SlotRanges("Quality", isLenient: false);
    }

    private ToleranceJsonData Param(string key) => targeting.Find(param => param.key == key)?.value ?? default;

    /// <summary>None if the key is absent.</summary>
    private string? Text(string key, string wanted = "string") => Param(key).jsonData?.GetValueKind() switch {
        null => null,
        JsonValueKind.String => Param(key).AsString,
        _ => throw new FormatException($":Cant Parse to {wanted}"),
    };

    private int? Number(string key) => Text(key, "int")?.TryParseTo<int>();

    /// <param name="isLenient">A bound that is no number costs only itself.</param>
    private Limits<T> Range<T>(string key, string nameInLog, bool isLenient = false) where T : struct, INumber<T> {
        if (Text(key) is not { } text) return Limits<T>.None;
        string[] parts = text.Split('|');
        if (parts.Length > 2) throw new FormatException($":{nameInLog} count error");
        return Bounds<T>(parts, isLenient, _ => $":Cant Parse {text} To int");
    }

    /// <param name="isLenient">Of a range with more than two numbers the first two count.</param>
    private List<Limits<int>> SlotRanges(string key, bool isLenient) {
        if (Text(key) is not { } text) return [];
        string[] ranges = text.Split(';', StringSplitOptions.RemoveEmptyEntries);
        if (ranges.Length is 0 or > EquipManager.SlotCount) throw new FormatException(":Level count error");
        return [.. ranges.Select(Slot)];

        Limits<int> Slot(string range) {
            string[] parts = range.Split('|');
            if (parts.Length > 2 && !isLenient) throw new FormatException($":{range}count error");
            if (parts.Length > 2) Report($":{range}count error");
            return Bounds<int>(parts, isLenient: false, static part => $":{part}Cant To int");
        }
    }

    /// <summary>One number alone is a lower bound.</summary>
    private Limits<T> Bounds<T>(string[] parts, bool isLenient, Func<string, string> reason) where T : struct, INumber<T> {
        T[] bounds = [.. parts.Select(Bound), -T.One];
        return new(bounds[0], bounds[1]);

        T Bound(string part) {
            if (T.TryParse(part, CultureInfo.InvariantCulture, out var number)) return number;
            if (!isLenient) throw new FormatException(reason(part));
            Report(reason(part));
            return -T.One;
        }
    }
}
