namespace Lanternwood.Game;

// The ways a piece grows or ends. The screens check and charge the prices.
public sealed partial class EquipManager {
    private const double ScrollRefund = 0.9, CoinRefund = 0.8;

    public void EquipLevelUp(EquipData equipData) {
        if (equipData.lv >= GetEquipMaxLv(equipData)) {
            Log.Error("已经升到最高等级，不能再升级了");
            return;
        }
        equipData.Lv++;
        equipData.Save();
        EventTracker.TrackEvent("EquipLevelUp", equipData.lv.ToString());
        Announce(equipData);
    }

    public void EquipBreak(EquipData equipData, EquipData[] needEquipDatas) {
        if (equipData.StaticInfo.quality < EquipInfo.Gold) {
            Log.Error("装备品质不是金色，不能突破");
            return;
        }
        if (equipData.breakNum >= GetMaxBreakNum()) {
            Log.Error("已经达到最大突破数");
            return;
        }
        equipData.BreakNum++;
        equipData.Save();
        Profile.AddBreakCount();
        EventTracker.TrackEvent("Breakthrough", $"{(int)equipData.StaticInfo.type}|{equipData.lv}:{Profile.BreakCount.Value}");
        RemoveEquip(needEquipDatas, isSave: true);
        Announce(equipData);
    }

    /// <summary>Three pieces become one of the next quality, which inherits from the first. Null, and no change, if they cannot.</summary>
    public EquipData? CompoundEquip(EquipData[] equipDatas, bool isSave) {
        if (WhyNotMergeable(equipDatas) is { } error) {
            Log.Error(error);
            return null;
        }
        var row = equipDatas[0].StaticInfo;
        if (GetEquipData(row.type, row.quality + 1, unlessEntry: true, row.lv) is not { } merged) return null;
        merged.Inherit(equipDatas[0]);
        EventTracker.TrackEvent("EquipCompound", merged.StaticInfo.quality.ToString());
        if (canGetEntryQuality.Contains(merged.StaticInfo.quality)) AddEntry(merged);
        GetEquip(merged, isSave);
        foreach (var piece in equipDatas) Replace(piece, merged, isSave);
        TaskAndAchiveManager.AddCompoundEquipCount();
        TaskAndAchiveManager.AddTotalCompound();
        return merged;
    }

    public List<EquipData> CompoundEquipList(List<EquipData[]> equipDatas) {
        List<EquipData> merged = [.. equipDatas.Select(three => CompoundEquip(three, isSave: false)).OfType<EquipData>()];
        Announce();
        return merged;
    }

    /// <summary>Removes a piece; its successor is worn if it was.</summary>
    public void Replace(EquipData old, EquipData successor, bool isSave) {
        if (old.isEquip) Equip(successor, isSave);
        RemoveEquip(old, isSave);
    }

    /// <summary>Grants most of what the pieces' upgrades cost and returns it for display. The pieces stay.</summary>
    /// <param name="haveRecovery">They are being dismantled, which pays a little more.</param>
    public List<BoxUnit> EquipRestitution(EquipData[] equipDatas, bool haveRecovery) {
        int[] scrolls = new int[SlotCount];
        int coins = 0;
        foreach (var piece in equipDatas) {
            var row = piece.StaticInfo;
            var paid = GetUpgradeRestitutionInfo(piece.lv);
            scrolls[(int)row.parts - 1] += (int)(paid.items * ScrollRefund);
            coins += (int)(paid.golds * CoinRefund);
            if (!haveRecovery) continue;
            Profile.AddRecoveryCount();
            EventTracker.TrackEvent("Dismantle", $"{(int)row.type}|{row.quality}:{Profile.RecoveryCount.Value}");
            var recovery = StaticGroup<RecoveryInfo>.GetStaticInfoById(row.quality);
            scrolls[(int)row.parts - 1] += Between(recovery?.items);
            coins += Between(recovery?.golds);
        }
        var refund = ScrollUnits(scrolls);
        foreach (var part in Slots) {
            if (scrolls[(int)part - 1] > 0) AddEquipScroll(part, scrolls[(int)part - 1], playAnim: false);
        }
        if (coins > 0) {
            refund.Add(new(BoxUnitType.Coin, 1, coins));
            Profile.AddCoin(coins, playAnim: false);
        }
        return refund;

        static int Between(List<int>? range) => range is [var lowest, var highest] ? Rng.Game.Through(lowest, highest) : 0;
    }

    /// <summary>Whether the piece has this entry and the table has one to replace it.</summary>
    public bool CanResetEntry(EquipData piece, int effectNum) =>
        piece.effect.ElementAtOrDefault(effectNum) is not null && EntryRows(piece.StaticInfo.type, piece.StaticInfo.quality).Count > 0;

    /// <summary>Draws the entry at an index anew, unless the index is protected. It counts as a reforge either way.</summary>
    public void ResetEntry(EquipData equipdata, int effectNum, int[]? unlessIdx = null) {
        var row = equipdata.StaticInfo;
        bool rerolls = unlessIdx?.Contains(effectNum) != true && equipdata.effect.ElementAtOrDefault(effectNum) is not null;
        if (rerolls && GetEntry(row.type, row.quality) is { } entry) equipdata.effect[effectNum] = entry;
        equipdata.resetNum++;
        equipdata.Save();
        Profile.AddResetEntryCount();
        EventTracker.TrackEvent("Reforge", $"{(int)row.type}|{row.quality}:{Profile.ResetEntryCount.Value}");
        Announce(equipdata);
    }

    private string? WhyNotMergeable(EquipData[] pieces) {
        // A piece that is listed twice or is no longer owned does not count.
        int owned = pieces.Distinct().Count(piece => GetEquipDataByID(piece.uuid) == piece);
        if (pieces.Length != MergeCount) return "CompoundEquip 合成数量:" + pieces.Length;
        if (owned != MergeCount) return "CompoundEquip 合成数量:" + owned;
        var first = pieces[0].StaticInfo;
        if (first.quality >= EquipInfo.Gold) return "CompoundEquip 已经是最高品质:";
        bool alike = pieces.All(piece => piece.StaticInfo.type == first.type && piece.StaticInfo.quality == first.quality);
        return alike ? null : "CompoundEquip 合成类型或者品质不同:";
    }
}
