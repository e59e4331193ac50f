using System.Text;

namespace Lanternwood.Game;

// The value formulas, and what the worn pieces give the hero.
public sealed partial class EquipManager {
    private const int LevelsPerBreak = 10;

    /// <summary>The qualities at which a piece gains an entry.</summary>
    public readonly int[] canGetEntryQuality = [2, 4, 5];
    /// <summary>The entries' multiplier by quality.</summary>
    public readonly float[] rate = [1, 1, 1.2f, 1.44f, 1.728f];
    public readonly Dictionary<int, int> equipQualityMaxLv = new() { [1] = 10, [2] = 15, [3] = 20, [4] = 25, [5] = 30 };

    public int GetEquipMaxLv(int quality, int breakNum) => equipQualityMaxLv[quality] + LevelsPerBreak * breakNum;
    public int GetEquipMaxLv(EquipData equipData) => GetEquipMaxLv(equipData.StaticInfo.quality, equipData.breakNum);
    public int GetMaxBreakNum() => StaticGroup<EquipmentBreakInfo>.Infos.Count;
    /// <summary>The price of the next break-through after so many.</summary>
    public EquipmentBreakInfo? GetBrekInfo(int breakNum) => StaticGroup<EquipmentBreakInfo>.GetStaticInfoById(breakNum + 1);
    /// <summary>The table price of the step from this level to the next.</summary>
    public EquipUpgradeInfo? GetUpgradeInfo(int level) => StaticGroup<EquipUpgradeInfo>.GetStaticInfoById(level + 1);

    /// <summary>The table price of all steps up to a level.</summary>
    public EquipUpgradeInfo GetUpgradeRestitutionInfo(int level) {
        var paid = StaticGroup<EquipUpgradeInfo>.Infos.Values.Where(row => row.Id >= 2 && row.Id <= level).ToList();
        return new() { items = paid.Sum(static row => row.items), golds = paid.Sum(static row => row.golds) };
    }

    public int EntryInt(EntryData entryData, EquipData equipData) => Space.Round(Multiplier(entryData, equipData) * entryData.effect_i);
    public float EntryFloat(EntryData entryData, EquipData equipData) => Multiplier(entryData, equipData) * entryData.effect_f;
    public int NextEntryInt(EntryData entryData, EquipData equipData) =>
        Space.Round(Multiplier(entryData, equipData, moreBreaks: 1) * entryData.effect_i);
    public float NextEntryFloat(EntryData entryData, EquipData equipData) => Multiplier(entryData, equipData, moreBreaks: 1) * entryData.effect_f;

    /// <summary>The worn pieces' base attributes; the caller may change the result.</summary>
    public Dictionary<EquipType, EffectNum> GetUserEquipEffect() {
        var sums = PerType<EffectNum>();
        foreach (var piece in WornPieces()) {
            var type = piece.StaticInfo.type;
            sums[type] = new() { effect_i = sums[type].effect_i + piece.attributeValue };
        }
        return sums;
    }

    /// <summary>The worn pieces' entries; the caller may change the result.</summary>
    public Dictionary<EquipEffect, EffectNum> GetUserEquipEntry() {
        var sums = Enum.GetValues<EquipEffect>().ToDictionary(static effect => effect, static _ => new EffectNum());
        foreach (var piece in WornPieces()) {
            foreach (var entry in piece.effect) {
                var sum = sums.GetValueOrDefault(entry.StaticInfo.type);
                if (entry.StaticInfo.addType == EntryAddType.Flat) sum.effect_i += EntryInt(entry, piece);
                if (entry.StaticInfo.addType == EntryAddType.Rate) sum.effect_f += EntryFloat(entry, piece);
                sums[entry.StaticInfo.type] = sum;
            }
        }
        return sums;
    }

    /// <summary>For analytics: "slot|level|effect:raw value|…;" for each slot, with level 0 for an empty one.</summary>
    public string GetEquipEventTrackerString() {
        var text = new StringBuilder();
        foreach (var part in Slots) {
            var piece = GetWorn(part);
            text.Append($"{(int)part}|{piece?.lv ?? 0}");
            foreach (var entry in piece?.effect ?? []) text.Append($"|{(int)entry.StaticInfo.type}:{RawValue(entry)}");
            text.Append(';');
        }
        return text.ToString();

        static string RawValue(EntryData entry) => entry.StaticInfo.addType switch {
            EntryAddType.Flat => entry.effect_i.ToString(),
            EntryAddType.Rate => entry.effect_f.ToPlain(),
            _ => "",
        };
    }

    private IEnumerable<EquipData> WornPieces() => Slots.Select(GetWorn).OfType<EquipData>();

    private float Multiplier(EntryData entry, EquipData piece, int moreBreaks = 0) =>
        rate[piece.StaticInfo.quality - 1] + entry.StaticInfo.breakRate * (piece.breakNum + moreBreaks);
}
