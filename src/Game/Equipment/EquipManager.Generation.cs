namespace Lanternwood.Game;

// New pieces and entries, and the random draws behind drops and rewards.
public sealed partial class EquipManager {
    /// <summary>In place of a tier level: that of the account's class.</summary>
    public const int AccountTier = -1;
    private const int ClassCount = 5;

    public int GetLevelClass() => Profile.AccountInfo.Value.accountLv / EquipInfo.TierStep + 1;

    /// <summary>A new piece at level 1 that nobody owns yet; null if the table has no such piece.</summary>
    public EquipData? GetEquipData(EquipType type, int quality, bool unlessEntry, int equipLv = AccountTier) {
        var rows = StaticGroup<EquipInfo>.Infos.Values.Where(row => row.type == type && row.quality == quality);
        int position = equipLv == AccountTier ? GetLevelClass() - 1 : equipLv / EquipInfo.TierStep;
        if (rows.ElementAtOrDefault(position) is not { } found) {
            Log.Error($"GetEquip type:{type}  quality:{quality}失败");
            return null;
        }
        var piece = new EquipData();
        piece.Init(found);
        piece.Lv = 1;
        int entries = unlessEntry ? 0 : canGetEntryQuality.Count(from => from <= quality);
        for (int i = 0; i < entries; i++) AddEntry(piece);
        return piece;
    }

    public EntryData? GetEntry(EquipType equipType, int quality) {
        if (ExTools.Random(EntryRows(equipType, quality)) is not { } row) {
            Log.Error($"GetEntry EquipType:{equipType}  quality:{quality}失败");
            return null;
        }
        var value = row.GetRandomEffect();
        var entry = new EntryData { effect_i = value.effect_i, effect_f = value.effect_f };
        entry.Init(row);
        return entry;
    }

    /// <summary>A drop of a chapter in the mode of the current run.</summary>
    public EquipItemInfo RandomOneEquip(int chapter) {
        int type = RandomType();
        var row = StaticGroup<ChapterTableInfo>.GetStaticInfoById(chapter);
        var (qualities, tiers) = LevelManager.instance.curSchemaType switch {
            SchemaType.NormalSchema => (row?.quality, row?.lv),
            SchemaType.HeroSchema => (row?.heroQuality, row?.herolv),
            SchemaType.HellSchema => (row?.hellQuality, row?.helllv),
            _ => (null, null),
        };
        return new(type, qualities?.GetRandomInfo()?.quality ?? 1, tiers?.GetRandomInfo()?.equipLv ?? 0);
    }

    /// <summary>A random table id of a quality; 0 if no row is left.</summary>
    /// <param name="limitByAccountLv">Only of the account's class, or with <paramref name="needWeight"/> of a class drawn for each row.</param>
    public int GetEquipID(int quality, bool boxRandom, bool limitByAccountLv, bool needWeight) {
        var rows = StaticGroup<EquipInfo>.Infos.Values.Where(row => row.quality == quality && (!limitByAccountLv || row.lv == WantedTier()));
        return ExTools.Random(rows.ToList())?.Id ?? 0;

        int WantedTier() {
            if (!needWeight) return (GetLevelClass() - 1) * EquipInfo.TierStep;
            return boxRandom ? RandomBoxEquipLv() : RandomEquipLv();
        }
    }

    /// <summary>A tier level up to the account's and at most two classes below it. Lower ones are likelier.</summary>
    public int RandomBoxEquipLv() => RandomTier(static classesBelow => classesBelow <= 2 ? 30 * classesBelow + 10 : 0, lowestRoll: 1);
    public int RandomEquipLv() => RandomTier(static classesBelow => 20 * classesBelow + 10, lowestRoll: 0);

    /// <param name="equipClass">0: the account's.</param>
    public List<BoxUnit> RandomEquipList(int num, int equipClass) => RandomEquipList(num, equipClass, equipQuality: 0, equipPart: 0);

    /// <param name="equipQuality">0: quality 2 one time in four, else 1.</param>
    /// <param name="equipPart">The type digit of the codes; 0 for any.</param>
    public List<BoxUnit> RandomEquipList(int num, int equipClass, int equipQuality, int equipPart) {
        return RandomCodes(num, equipClass, equipPart, () => equipQuality != 0 ? equipQuality : PlainQuality());

        static int PlainQuality() => Rng.Game.Value() <= 0.25f ? 2 : 1;
    }

    /// <summary>Qualities from a range; lower ones are likelier.</summary>
    public List<BoxUnit> RandomEquipList(int num, int minQuality, int maxQuality, int equipClass, int equipPart) {
        int[] weights =
            [.. Enumerable.Range(minQuality, Math.Max(0, maxQuality - minQuality + 1)).Select(quality => 10 + 20 * (maxQuality - quality))];
        return RandomCodes(num, equipClass, equipPart, () => minQuality + RandomIndex(weights, lowestRoll: 0));
    }

    private List<BoxUnit> RandomCodes(int num, int equipClass, int type, Func<int> drawQuality) {
        var counts = new OrderedDictionary<int, int>();
        for (int i = 0; i < num; i++) {
            int digit = type != 0 ? type : RandomType();
            int code = EquipRewardCode.Encode(equipClass != 0 ? equipClass : GetLevelClass(), drawQuality(), digit);
            counts[code] = counts.GetValueOrDefault(code) + 1;
        }
        return [.. counts.Select(static count => new BoxUnit(BoxUnitType.EquipCode, count.Key, count.Value))];
    }

    private int RandomTier(Func<int, int> weightByClassesBelow, int lowestRoll) {
        int[] weights = [.. Enumerable.Range(1, ClassCount).Select(equipClass => Math.Max(0, weightByClassesBelow(GetLevelClass() - equipClass)))];
        return RandomIndex(weights, lowestRoll) * EquipInfo.TierStep;
    }

    /// <summary>A weighted draw. A lowest roll of 0 gives the first index one chance more.</summary>
    private static int RandomIndex(int[] weights, int lowestRoll) {
        int roll = Rng.Game.Through(lowestRoll, weights.Sum());
        for (int i = 0; i < weights.Length; i++) {
            roll -= weights[i];
            if (roll <= 0) return i;
        }
        return 0;
    }

    private static int RandomType() => Rng.Game.Through((int)EquipType.攻击, (int)EquipType.碰撞防御);

    private static List<EntryInfo> EntryRows(EquipType type, int quality) =>
        [.. StaticGroup<EntryInfo>.Infos.Values.Where(row => row.quality == quality && (row.equipType == type || row.equipType == EquipType.通用))];

    private void AddEntry(EquipData piece) {
        if (GetEntry(piece.StaticInfo.type, piece.StaticInfo.quality) is { } entry) piece.effect.Add(entry);
    }
}
