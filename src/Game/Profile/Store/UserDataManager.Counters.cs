namespace Lanternwood.Game;

// How often the player did things: tasks, achievements and analytics read these.
partial class UserDataManager {
    /// <summary>Steps on an axis of the talent chart.</summary>
    public const int maxLevel = 7;

    public readonly UniPair<string, Talent> TalentCurLevel = new("Talent", new());
    /// <summary>Runs started.</summary>
    public readonly UniPair<string, int> GameNumber = new("GameNumber", 0);
    public readonly UniPair<string, Dictionary<PlayerRole, int>> RoleGameNumber = new("RoleGameNumber", []);
    /// <summary>Merges by the quality they made.</summary>
    public readonly UniPair<string, Dictionary<int, int>> CompoundNumber = new("CompoundNumber", []);
    public readonly UniPair<string, Dictionary<EquipPart, int>> UpgradeCount = new("UpgradeCount", Zeros<EquipPart>());
    public readonly UniPair<string, Dictionary<BoxType, int>> OpenBoxByAD = new("OpenBoxByAD", Zeros<BoxType>());
    /// <summary>Pieces of equipment gained, dismantled, broken through and reforged.</summary>
    public readonly UniPair<string, int> GetEquipCount = new("GetEquipCount", 0), RecoveryCount = new("RecoveryCount", 0),
        BreakCount = new("BreakCount", 0), ResetEntryCount = new("ResetEntryCount", 0);
    public readonly UniPair<string, int> BuyDayGiftCount = new("BuyDayGiftCount", 0);
    public readonly UniPair<string, int> BuyCoinCount = new("BuyCoinCount", 0), BuyStoneCount = new("BuyStoneCount", 0);
    public readonly UniPair<string, int> ResurgenceByDiamondNum = new("ResurgenceByDiamondNum", 0);
    public readonly UniPair<string, int> BuyEnergyByDiamondNum = new("BuyEnergyByDiamondNum", 0);
    /// <summary>Fairies of this run; saved for a run that is continued.</summary>
    public readonly UniPair<string, int> CurAdFairyCount = new("curAdFairyCount", 0), CurAdFairyBuffCount = new("CurAdFairyBuffCount", 0),
        CurAdFairyReplyHpCount = new("CurAdFairyReplyHpCount", 0);

    private void LoadCounters() {
        RoleGameNumber.Load();
        foreach (var hero in Enum.GetValues<PlayerRole>()) RoleGameNumber.Value.TryAdd(hero, 0);
        RoleGameNumber.Save();
        CompoundNumber.Load();
        UpgradeCount.Load();
        OpenBoxByAD.Load();
        UniPair<string, int>[] counters = [
            GameNumber, GetEquipCount, RecoveryCount, BreakCount, ResetEntryCount, BuyDayGiftCount, BuyCoinCount, BuyStoneCount,
            ResurgenceByDiamondNum, BuyEnergyByDiamondNum, CurAdFairyCount, CurAdFairyBuffCount, CurAdFairyReplyHpCount,
        ];
        foreach (var counter in counters) counter.Load();
        TalentCurLevel.Load();
        TalentCurLevel.Value.RefeshTalent();
        TalentCurLevel.Save();
    }

    public int AddGameNum() => Count(GameNumber);

    /// <summary>Counts a run; returns how many this hero has gone on.</summary>
    public int AddRoleGameNum(PlayerRole playerRole) {
        int count = Count(RoleGameNumber, playerRole);
        AddGameNum();
        return count;
    }

    public void AddCompoundNumber(int quality) {
        int count = Count(CompoundNumber, quality);
        EventTracker.TrackEvent("Merge", $"{quality}|{count}");
    }

    public void AddUpgradeCount(EquipPart part) => Count(UpgradeCount, part);
    public void AddOpenBoxByADCount(BoxType boxType) => Count(OpenBoxByAD, boxType);
    public void AddEquipCountRecord() => Count(GetEquipCount);
    public void AddRecoveryCount() => Count(RecoveryCount);
    public void AddBreakCount() => Count(BreakCount);
    public void AddResetEntryCount() => Count(ResetEntryCount);
    public void AddBuyDayGiftCount() => Count(BuyDayGiftCount);
    public void AddBuyCoinCount() => Count(BuyCoinCount);
    public void AddBuyStoneCount() => Count(BuyStoneCount);
    public void ResurgenceByDiamond() => EventTracker.TrackEvent("reliveD", $"{Count(ResurgenceByDiamondNum)}");
    public void BuyEnergyByDiamond() => EventTracker.TrackEvent("buyEnergyD", $"{Count(BuyEnergyByDiamondNum)}");

    public void AddCurAdFairyCount() => Count(CurAdFairyCount);
    public void AddCurAdFairyBuffCount() => Count(CurAdFairyBuffCount);
    public void AddCurAdFairyReplyHpCount() => Count(CurAdFairyReplyHpCount);
    public void ClearCurAdFairyCount() => Store(CurAdFairyCount, 0);
    public void ClearCurAdFairyBuffCount() => Store(CurAdFairyBuffCount, 0);
    public void ClearCurAdFairyReplyHpCount() => Store(CurAdFairyReplyHpCount, 0);

    /// <summary>Learns the next talent, which the caller has paid for. None beyond the end of the table.</summary>
    public TalentDataInfo? GetNextTalent() {
        var talent = TalentCurLevel.Value;
        talent.curLevel++;
        talent.RefeshTalent();
        TalentCurLevel.Save();
        EventTracker.TrackEvent("talentUp", $"{talent.curLevel}");
        return StaticGroup<TalentDataInfo>.GetStaticInfoById(talent.curLevel);
    }
}
