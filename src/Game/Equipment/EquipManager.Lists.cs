namespace Lanternwood.Game;

// What the screens list and count. Worn pieces come first; pieces with equal keys stay in the order they were obtained.
public sealed partial class EquipManager {
    public const int AnyQuality = -1;
    /// <summary>Pieces that one merge takes.</summary>
    public const int MergeCount = 3;

    public List<EquipData> GetNoEquipItem() => [.. Store.Infos.Values.Where(static piece => !piece.isEquip)];

    public List<EquipData> GetEquipPackageInfo(bool excludeLock, int quality = AnyQuality) =>
        Sorted(Pieces(excludeLock, quality), static (row, isWorn) => (isWorn ? 100 : 10) * (int)row.type - 10 * row.lv - row.quality);

    public List<EquipData> GetEquipPackageInfo(EquipPart equipPart, bool excludeLock, int quality = AnyQuality) =>
        Sorted(Pieces(excludeLock, quality).Where(piece => piece.StaticInfo.parts == equipPart), static (row, _) => 10 * (int)row.type - row.quality);

    public List<EquipData> GetEquipPackageInfo(EquipPart equipPart, int equipLv, bool excludeLock, int quality) =>
        GetEquipPackageInfo(equipPart, excludeLock, quality).FindAll(piece => piece.StaticInfo.lv == equipLv);

    /// <summary>Candidates for promotion. With a quality, those of the highest class are left out.</summary>
    public List<EquipData> GetLevelClassActivityEquip(bool excludeLock, int quality) {
        var pieces = Pieces(excludeLock, quality).Where(piece => quality == AnyQuality || piece.StaticInfo.lv != EquipInfo.TopTier);
        return Sorted(pieces, static (row, _) => 10 * (int)row.type - 100 * row.lv - row.quality);
    }

    /// <summary>Unlocked pieces, worn ones included.</summary>
    public int GetOwnEquipNum(EquipType equipType, int quality, int equipLevel) =>
        Pieces(excludeLock: true, quality).Count(piece => piece.StaticInfo.type == equipType && piece.StaticInfo.lv == equipLevel);

    /// <summary>Whether more pieces like this one are owned than its next break-through eats.</summary>
    public bool HasBreakMaterials(EquipData piece) =>
        GetBrekInfo(piece.breakNum) is { } price
            && GetOwnEquipNum(piece.StaticInfo.type, piece.StaticInfo.quality, piece.StaticInfo.lv) > price.items;

    public bool CheckCanCompound() => MergeGroups().Any(static group => group.Count() >= MergeCount);

    /// <summary>How many mergeable pieces there are of each <see cref="MergeKey"/>.</summary>
    public Dictionary<string, int> CheckCanCompoundItem() =>
        MergeGroups().ToDictionary(static group => MergeKey(group.Key), static group => group.Count());

    public Dictionary<EquipInfo, List<EquipData>> GetCanCompoundEquip() =>
        MergeGroups().Where(static group => group.Count() >= MergeCount).ToDictionary(static group => group.Key, static group => group.ToList());

    public static string MergeKey(EquipInfo row) => $"{row.type}_{row.quality}_{row.lv}";

    private static IEnumerable<IGrouping<EquipInfo, EquipData>> MergeGroups() =>
        Pieces(excludeLock: true, AnyQuality).Where(static piece => piece.StaticInfo.quality < EquipInfo.Gold)
            .GroupBy(static piece => piece.StaticInfo);

    private static IEnumerable<EquipData> Pieces(bool excludeLock, int quality) =>
        Store.Infos.Values.Where(piece => !(excludeLock && piece.isLock) && (quality == AnyQuality || piece.StaticInfo.quality == quality));

    private static List<EquipData> Sorted(IEnumerable<EquipData> pieces, Func<EquipInfo, bool, int> key) =>
        [.. pieces.OrderBy(static piece => piece.isEquip ? 0 : 1).ThenBy(piece => key(piece.StaticInfo, piece.isEquip))];
}
