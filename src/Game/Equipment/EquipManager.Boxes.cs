namespace Lanternwood.Game;

// The contents of the shop's boxes and of the servers' rewards.
public sealed partial class EquipManager {
    private const int FreeBox = 1, BraveBox = 2, MasterBox = 3, TenDrawBox = 4;
    private const int TenDrawCount = 10, TenDrawQuality = 4;
    /// <summary>Table ids from one class to the next.</summary>
    private const int IdsPerClass = 100;
    private const int DeveloperPieceId = 44;

    /// <summary>Copies of the units that a box gives. The first opening of each of the four boxes has a fixed quality.</summary>
    public List<BoxUnit> GetBox(int type, bool isAd) {
        var units = UnitsOfBox(type, isAd);
        if (type == TenDrawBox) return TenDraw(units);
        var unit = type switch {
            FreeBox => FirstOpening(type, units, static row => row is { quality: 1, parts: EquipPart.攻击部位1 }),
            BraveBox => FirstOpening(type, units, static row => row.quality == 2),
            MasterBox => FirstOpening(type, units, static row => row.quality == 4),
            _ => null,
        };
        unit ??= units.GetRandomInfo();
        return unit is null ? [] : [AtRandomClass(unit)];
    }

    public List<BoxUnit> GetCloudBox(List<ItemSimpleInfo> infos) =>
        [.. infos.SelectMany(info => GetSingleCloudBox((BoxUnitType)info.type, info.id, info.num))];

    /// <summary>A server's reward item as units: some ids stand for random scrolls or pieces, all others pass unchanged.</summary>
    public List<BoxUnit> GetSingleCloudBox(BoxUnitType type, int id, int num) {
        if (type == BoxUnitType.Material && id == RewardIds.RandomScrolls) return RandomScrolls(num);
        return (type == BoxUnitType.Special ? RandomPieces(id, num) : null) ?? [new(type, id, num)];
    }

    private List<BoxUnit>? RandomPieces(int id, int num) {
        int last = id % 10;
        return id switch {
            >= 121 and <= 125 => Weighted(equipClass: last, type: 0),
            >= 131 and <= 135 => OfQuality(equipClass: 5),
            >= 141 and <= 146 => Weighted(equipClass: 5, type: last),
            235 => OfQuality(equipClass: 1),
            >= 241 and <= 246 => Weighted(equipClass: 2, type: last),
            334 or 335 => OfQuality(equipClass: 2),
            >= 341 and <= 346 => Weighted(equipClass: 3, type: last),
            434 or 435 => OfQuality(equipClass: 3),
            >= 441 and <= 446 => Weighted(equipClass: 4, type: last),
            534 or 535 => OfQuality(equipClass: 4),
            _ => null,
        };

        List<BoxUnit> Weighted(int equipClass, int type) => RandomEquipList(num, minQuality: 1, maxQuality: 3, equipClass, type);
        List<BoxUnit> OfQuality(int equipClass) => RandomEquipList(num, equipClass, equipQuality: last, equipPart: 0);
    }

    private static List<BoxUnit> RandomScrolls(int num) {
        int[] counts = new int[SlotCount];
        while (num > 0) {
            int slot = Rng.Game.Below(0, SlotCount);
            int amount = Rng.Game.Through(1, num);
            counts[slot] += amount;
            num -= amount;
        }
        return ScrollUnits(counts);
    }

    private static List<BoxUnit> ScrollUnits(int[] countBySlot) => [
        .. Slots.Select(part => new BoxUnit(BoxUnitType.Material, ScrollRewardId(part), countBySlot[(int)part - 1]))
            .Where(static unit => unit.num > 0),
    ];

    private List<BoxUnit> TenDraw(List<BoxUnit> units) {
        int position = Rng.Game.Below(0, TenDrawCount);
        var guaranteed = RandomPiece(units, static row => row.quality == TenDrawQuality) is { } piece ? AtRandomClass(piece) : null;
        if (FirstOpening(TenDrawBox, units, static row => row.quality == EquipInfo.Gold) is { } gold) guaranteed = new(gold.type, gold.id, gold.num);
        var drawn = new List<BoxUnit>();
        for (int i = 0; i < TenDrawCount; i++) {
            var unit = i == position ? guaranteed : Draw();
            if (unit is not null) drawn.Add(unit);
        }
        return drawn;

        BoxUnit? Draw() {
            if (units.GetRandomInfo() is not { } unit) return null;
            return GameManager.instance.noSDK ? new(unit.type, DeveloperPieceId, unit.num) : AtRandomClass(unit);
        }
    }

    /// <summary>Null if the box was opened before or lists no such piece; only otherwise is the first opening used up.</summary>
    private static BoxUnit? FirstOpening(int box, List<BoxUnit> units, Predicate<EquipInfo> fits) {
        string openedKey = "OpenBox" + box;
        if (DataCoder.LoadValue<bool>(openedKey) || RandomPiece(units, fits) is not { } unit) return null;
        DataCoder.SaveValue(openedKey, true);
        return unit;
    }

    private static BoxUnit? RandomPiece(List<BoxUnit> units, Predicate<EquipInfo> fits) =>
        ExTools.Random(units.FindAll(unit => unit.type == BoxUnitType.Equip && fits(EquipInfo.Of(unit.id)!)));

    private BoxUnit AtRandomClass(BoxUnit unit) {
        int classesUp = unit.type == BoxUnitType.Equip ? RandomBoxEquipLv() / EquipInfo.TierStep : 0;
        return new(unit.type, unit.id % IdsPerClass + classesUp * IdsPerClass, unit.num);
    }

    private static List<BoxUnit> UnitsOfBox(int box, bool isAd) {
        if (StaticGroup<BoxInfo>.GetStaticInfoById(box) is not { } row) {
            Log.Error($"there is no box {box}");
            return [];
        }
        var units = new List<BoxUnit>();
        foreach (var unit in isAd ? row.weightInfo : row.diamondInfo) {
            if (unit.type != BoxUnitType.Equip || EquipInfo.Of(unit.id) is not null) units.Add(unit);
            else Log.Error($"box {box} lists equipment {unit.id}, which has no row");
        }
        return units;
    }
}
