namespace Lanternwood.Game;

/// <summary>Owns the player's pieces and the six worn slots. Every change is saved at once and announced as <see cref="ChangeEvent"/>.</summary>
// After the profile, which receives the old scroll counts.
[Order(1)]
public sealed partial class EquipManager : Component {
    /// <summary>Its argument is the changed piece; there is none when pieces came or went.</summary>
    public const string ChangeEvent = "EquipItemChange";
    public const string SlotMoveKey = "ChangePart4To6", CompensationKey = "ChangePart4To6Compensation";
    public const int SlotCount = 6;
    private const int NotWorn = -1;

    public static EquipManager instance { get; private set; } = null!;

    /// <summary>The uuid of the piece in each slot; 0 for none.</summary>
    public readonly UniPair<string, int[]> equipPartItems = new("equipPartItems", []);
    /// <summary>Class and quality of the piece in each slot, -1 for none. Written by <see cref="RecordWornSlots"/>.</summary>
    public readonly UniPair<string, int[]> equipPartLevel = new("equipPartLevel", []), equipPartQuality = new("equipQuality", []);
    /// <summary>Where older saves kept their scrolls.</summary>
    public readonly UniPair<string, Dictionary<EquipPart, int>> equipScrollItems = new("equipScrollItems", []);

    private static MultiDynamicGroup<EquipData> Store => MultiDynamicGroup<EquipData>.Instance;
    private static UserDataManager Profile => UserDataManager.instance;
    private static EquipPart[] Slots => Enum.GetValues<EquipPart>();

    protected override void OnCreated() {
        instance = this;
        StaticGroup<EquipInfo>.Reload();
        StaticGroup<EntryInfo>.Reload();
        StaticGroup<EquipUpgradeInfo>.Reload();
        StaticGroup<BoxInfo>.Reload();
        StaticGroup<ItemInfo>.Reload();
        StaticGroup<EquipmentBreakInfo>.Reload();
        StaticGroup<RecoveryInfo>.Reload();
        LoadSlots(equipPartItems, empty: 0);
        LoadSlots(equipPartLevel, NotWorn);
        LoadSlots(equipPartQuality, NotWorn);
        MoveOldScrolls();
    }

    protected override void OnStart() {
        Store.Reload<EquipInfo>();
        MultiDynamicGroup<EntryData>.Instance.Reload<EntryInfo>();
        // The table may have changed since the attribute values were saved.
        foreach (var piece in Store.Infos.Values) piece.Lv = piece.lv;
        MoveToSixSlots();
        Repair();
    }

    /// <summary>Creates and adds a piece: at the info's tier level with <paramref name="isLimitByLv"/>, else at the account's class.</summary>
    /// <param name="isSave">Off: the caller saves the store's index.</param>
    public EquipData? GetEquip(EquipItemInfo info, bool isSave, bool isLimitByLv) {
        if (GetEquipData((EquipType)info.type, info.quality, unlessEntry: false, isLimitByLv ? info.equipLv : AccountTier) is not { } piece)
            return null;
        Add(piece, isSave);
        Announce();
        return piece;
    }

    public void GetEquip(List<EquipItemInfo> equipItemInfos) {
        foreach (var info in equipItemInfos) {
            if (GetEquipData((EquipType)info.type, info.quality, unlessEntry: false, info.equipLv) is { } piece) Add(piece, saveIndexes: false);
        }
        Store.SaveIndexes();
        Announce();
    }

    public void GetEquip(EquipData equipData, bool isSave) {
        Add(equipData, isSave);
        if (isSave) Announce();
    }

    /// <param name="isSave">Off: the pieces are only taken off.</param>
    public void RemoveEquip(EquipData[] equipDatas, bool isSave) {
        foreach (var piece in equipDatas) {
            TakeDownEquip(piece);
            if (isSave) Store.RemoveInfo(piece, saveIndexes: false);
        }
        if (isSave) Store.SaveIndexes();
        Announce();
    }

    /// <param name="isSave">Off: the piece is removed all the same, without the event.</param>
    public void RemoveEquip(EquipData equipData, bool isSave) {
        TakeDownEquip(equipData);
        Store.RemoveInfo(equipData);
        if (isSave) Announce();
    }

    public EquipData? GetEquipDataByID(int id) => Store.GetInfoByUuid(id);
    public EquipData? GetWorn(EquipPart part) => GetEquipDataByID(equipPartItems.Value[(int)part - 1]);

    /// <summary>Wears a piece in place of the one in its slot. Returns how the hero's base attributes change.</summary>
    public Dictionary<EquipType, int> Equip(EquipData equipData, bool isSave) {
        var change = PerType<int>();
        var part = equipData.StaticInfo.parts;
        if (GetWorn(part) is { } old) {
            SetWorn(old, isEquip: false);
            change[old.StaticInfo.type] -= old.attributeValue;
        }
        SetSlot(part, equipData.uuid);
        SetWorn(equipData, isEquip: true);
        change[equipData.StaticInfo.type] += equipData.attributeValue;
        if (isSave) Announce(equipData);
        return change;
    }

    public Dictionary<EquipType, int> TakeDownEquip(EquipData equipData) {
        var change = PerType<int>();
        if (GetWorn(equipData.StaticInfo.parts) != equipData) return change;
        SetWorn(equipData, isEquip: false);
        SetSlot(equipData.StaticInfo.parts, 0);
        change[equipData.StaticInfo.type] = -equipData.attributeValue;
        Announce(equipData);
        return change;
    }

    public Dictionary<EquipType, int> QuickEquip() {
        var total = PerType<int>();
        foreach (var piece in BetterPieces()) {
            foreach (var (type, change) in Equip(piece, isSave: true)) total[type] += change;
        }
        return total;
    }

    /// <summary>Notes class and quality of what is worn, for achievements and offers. The screens that change it call this.</summary>
    public void RecordWornSlots() {
        equipPartLevel.Value = [.. Slots.Select(part => GetWorn(part)?.StaticInfo.Class ?? NotWorn)];
        equipPartQuality.Value = [.. Slots.Select(part => GetWorn(part)?.StaticInfo.quality ?? NotWorn)];
        equipPartLevel.Save();
        equipPartQuality.Save();
    }

    public bool CanQuickEquip() => BetterPieces().Count > 0;

    public void EquipLock(EquipData equipData, bool isLock) {
        equipData.isLock = isLock;
        equipData.Save();
        Announce(equipData);
    }

    public void AddEquipScroll(EquipPart type, int num, bool playAnim) {
        if (ScrollOf(type) is { } scroll) Profile.AddUserItem(scroll, num, playAnim);
    }

    public void AddEquipScroll(List<EquipPart> partList) {
        foreach (var part in Slots) AddEquipScroll(part, partList.Count(listed => listed == part), playAnim: true);
    }

    public void RemoveEquipScroll(EquipPart type, int num) => AddEquipScroll(type, -num, playAnim: true);
    public int ReturnEquipScroll(EquipPart type) => ScrollOf(type) is { } scroll ? Profile.UserItemNum(scroll) : 0;
    public Picture? GetEquipPartSpr(EquipPart equipPart) => ScrollOf(equipPart) is { } scroll ? Profile.GetItemInfo(scroll).icon : null;
    public string GetEquipPartScrollSprPath(EquipPart equipPart) =>
        Enum.IsDefined(equipPart) ? "UIIcon/Item/Scroll/item_" + ScrollRewardId(equipPart) : "";

    private static ItemType? ScrollOf(EquipPart part) => Enum.IsDefined(part) ? MaterialId.ItemOf(ScrollRewardId(part)) : null;

    /// <summary>The material id of a slot's scroll: 1 to 4, 9 and 10.</summary>
    private static int ScrollRewardId(EquipPart part) => part <= EquipPart.防御部位2 ? (int)part : (int)part + 4;

    private static Dictionary<EquipType, T> PerType<T>() where T : struct =>
        Enum.GetValues<EquipType>().Where(static type => type != EquipType.通用).ToDictionary(static type => type, static _ => default(T));

    /// <summary>For each slot the first of its strongest unworn pieces, if the slot is empty or holds a weaker one.</summary>
    private List<EquipData> BetterPieces() => [
        .. GetNoEquipItem()
            .GroupBy(static piece => piece.StaticInfo.parts)
            .OrderBy(static slot => slot.Key)
            .Select(static slot => slot.MaxBy(static piece => piece.attributeValue)!)
            .Where(best => GetWorn(best.StaticInfo.parts) is not { } worn || best.attributeValue > worn.attributeValue),
    ];

    private void Announce(EquipData? piece = null) => this.SendEvent(ChangeEvent, piece is null ? null : [piece]);

    private static void Add(EquipData piece, bool saveIndexes) {
        Store.AddInfo(piece, saveIndexes);
        Profile.AddEquipCountRecord();
    }

    private static void SetWorn(EquipData piece, bool isEquip) {
        piece.isEquip = isEquip;
        piece.Save();
    }

    private void SetSlot(EquipPart part, int uuid) {
        equipPartItems.Value[(int)part - 1] = uuid;
        equipPartItems.Save();
    }

    /// <summary>Older saves have four slots.</summary>
    private static void LoadSlots(UniPair<string, int[]> slots, int empty) {
        slots.Load();
        slots.Value = [.. slots.Value.Concat(Enumerable.Repeat(empty, SlotCount)).Take(SlotCount)];
        slots.Save();
    }

    private void MoveOldScrolls() {
        equipScrollItems.Load();
        foreach (var (part, count) in equipScrollItems.Value) {
            if (count > 0) AddEquipScroll(part, count, playAnim: false);
        }
        equipScrollItems.Value.Clear();
        equipScrollItems.Save();
    }

    /// <summary>Once for saves from the time of four slots. A new player has nothing to move, now or at a later start.</summary>
    private void MoveToSixSlots() {
        bool moves = !DataCoder.LoadValue<bool>(SlotMoveKey) && !Profile.isNewPlayer && Store.Infos.Count > 0;
        DataCoder.SaveValue(SlotMoveKey, true);
        if (!moves) return;
        // Until its letter has been opened.
        DataCoder.SaveValue(CompensationKey, true);
        Log.Message("老玩家，有装备");
        // All are taken off first: a piece's new slot may still hold one that has yet to move.
        var worn = WornPieces().ToList();
        foreach (var part in Slots) {
            if (GetWorn(part) is not { } piece) continue;
            SetWorn(piece, isEquip: false);
            SetSlot(part, 0);
        }
        foreach (var piece in worn) Equip(piece, isSave: true);
    }

    private void Repair() {
        int[] slots = equipPartItems.Value;
        for (int i = 0; i < slots.Length; i++) {
            if (slots[i] == 0 || GetEquipDataByID(slots[i]) is not null) continue;
            Log.Error($"equipment slot {i + 1} names piece {slots[i]}, which is not owned");
            slots[i] = 0;
        }
        foreach (var piece in Store.Infos.Values) {
            if (piece.isEquip != slots.Contains(piece.uuid)) SetWorn(piece, !piece.isEquip);
        }
    }
}
