namespace Lanternwood.Game;

/// <summary>Daily tasks and achievements, and the counters that the whole game raises for them. This file has the counters of the day.</summary>
public static partial class TaskAndAchiveManager {
    private static readonly DailyCounter playNormalModeTimes = new("_NorMode_1");
    private static readonly DailyCounter playHeroModeTimes = new("_HeroMode_2");
    private static readonly DailyCounter playHellModeTimes = new("_HellMode_3");
    private static readonly DailyCounter unlockAMap = new("_UnlockMap_4");
    private static readonly DailyCounter playEndlessModeTimes = new("_EndlessMode_5");
    private static readonly DailyCounter passLevelCount = new("_PassLvCo_6");
    private static readonly DailyCounter littleRedPlayEnless = new("_lRPE_7");
    private static readonly DailyCounter alicePlayEnless = new("_alPE_8");
    private static readonly DailyCounter alibabaPlayEnless = new("_albbPE_9");
    private static readonly DailyCounter aishaPlayEnless = new("_asPE_10");
    private static readonly DailyCounter bobbyPlayEnless = new("_bbPE_11");
    private static readonly DailyCounter killMonsterCount = new("_kmc_12");
    private static readonly DailyCounter killBossCount = new("_kbc_13");
    private static readonly DailyCounter mopUpCount = new("_muc_14");
    private static readonly DailyCounter upgradeEquipCount = new("_uec_15");
    private static readonly DailyCounter remodelingEquipCount = new("_rec_16");
    private static readonly DailyCounter upLevelClassEquipCount = new("_ulcec_17");
    private static readonly DailyCounter compoundEquipCount = new("_cec_18");
    private static readonly DailyCounter upTalentCount = new("_utc_19");
    private static readonly DailyCounter upMasterCount = new("_umc_20");
    private static readonly DailyCounter upHeroLevelCount = new("_uhlc_21");
    private static readonly DailyCounter costDiamondCount = new("_cdc_22");
    private static readonly DailyCounter gainDiamondCount = new("_gaindc_23");
    private static readonly DailyCounter watchAdCount = new("_wdc_24");
    private static readonly DailyCounter openBraveBoxCount = new("_obbc_25");
    private static readonly DailyCounter openMasterBoxCount = new("_ombc_25");
    private static readonly DailyCounter openBoxCount = new("_obc_26");
    private static readonly DailyCounter buyPackCount = new("_bpc_27");
    private static readonly DailyCounter rechargeCount = new("_rc_28");
    private static readonly DailyCounter costCoinCount = new("_rcc_29");
    private static readonly DailyCounter gainCoinCount = new("_gcc_30");

    public static int PlayNormalModeTimes => playNormalModeTimes.Value;
    public static int PlayHeroModeTimes => playHeroModeTimes.Value;
    public static int PlayHellModeTimes => playHellModeTimes.Value;
    public static int UnlockAMap => unlockAMap.Value;
    public static int PlayEndlessModeTimes => playEndlessModeTimes.Value;
    public static int PassLevelCount => passLevelCount.Value;
    public static int LittleRedPlayEnless => littleRedPlayEnless.Value;
    public static int AlicePlayEnless => alicePlayEnless.Value;
    public static int AlibabaPlayEnless => alibabaPlayEnless.Value;
    public static int AishaPlayEnless => aishaPlayEnless.Value;
    public static int BobbyPlayEnless => bobbyPlayEnless.Value;
    public static int KillMonsterCount => killMonsterCount.Value;
    public static int KillBossCount => killBossCount.Value;
    public static int MopUpCount => mopUpCount.Value;
    public static int UpgradeEquipCount => upgradeEquipCount.Value;
    public static int RemodelingEquipCount => remodelingEquipCount.Value;
    public static int UpLevelClassEquipCount => upLevelClassEquipCount.Value;
    public static int CompoundEquipCount => compoundEquipCount.Value;
    public static int UpTalentCount => upTalentCount.Value;
    public static int UpMasterCount => upMasterCount.Value;
    public static int UpHeroLevelCount => upHeroLevelCount.Value;
    public static int CostDiamondCount => costDiamondCount.Value;
    public static int GainDiamondCount => gainDiamondCount.Value;
    public static int WatchAdCount => watchAdCount.Value;
    public static int OpenBraveBoxCount => openBraveBoxCount.Value;
    public static int OpenMasterBoxCount => openMasterBoxCount.Value;
    public static int OpenBoxCount => openBoxCount.Value;
    public static int BuyPackCount => buyPackCount.Value;
    public static int RechargeCount => rechargeCount.Value;
    public static int CostCoinCount => costCoinCount.Value;
    public static int GainCoinCount => gainCoinCount.Value;

    public static void AddNormalModeTimes() => playNormalModeTimes.Add(1);
    public static void AddHeroModeTimes() => playHeroModeTimes.Add(1);
    public static void AddHellModeTimes() => playHellModeTimes.Add(1);
    public static void AddUnlockAMap() => unlockAMap.Add(1);
    public static void AddPlayEndlessModeTimes() => playEndlessModeTimes.Add(1);
    public static void AddPassLevelCount(int count) => passLevelCount.Add(count);
    public static void AddLittleRedPlayEnless() => littleRedPlayEnless.Add(1);
    public static void AddAlicePlayEnless() => alicePlayEnless.Add(1);
    public static void AddAlibabaPlayEnless() => alibabaPlayEnless.Add(1);
    public static void AddAishaPlayEnless() => aishaPlayEnless.Add(1);
    public static void AddBobbyPlayEnless() => bobbyPlayEnless.Add(1);
    public static void AddKillMonsterCount() => killMonsterCount.Add(1);
    public static void AddKillBossCount() => killBossCount.Add(1);
    public static void AddMopUpCount() => mopUpCount.Add(1);
    public static void AddUpgradeEquipCount() => upgradeEquipCount.Add(1);
    public static void AddRemodelingEquipCount() => remodelingEquipCount.Add(1);
    public static void AddUpLevelClassEquipCount() => upLevelClassEquipCount.Add(1);
    public static void AddCompoundEquipCount() => compoundEquipCount.Add(1);
    public static void AddUpTalentCount() => upTalentCount.Add(1);
    public static void AddUpMasterCount() => upMasterCount.Add(1);
    public static void AddupHeroLevelCount() => upHeroLevelCount.Add(1);
    public static void AddCostDiamondCount(int cost) => costDiamondCount.Add(cost);
    public static void AddGainDiamondCount(int gain) => gainDiamondCount.Add(gain);
    public static void AddWatchAdCount() => watchAdCount.Add(1);
    public static void AddOpenBraveBoxCount() => openBraveBoxCount.Add(1);
    public static void AddOpenMasterBoxCount(int count) => openMasterBoxCount.Add(count);
    public static void AddOpenBoxCount(int count) => openBoxCount.Add(count);
    public static void AddBuyPackCount() => buyPackCount.Add(1);
    public static void AddRechargeCount() => rechargeCount.Add(1);
    public static void AddCostCoinCount(int count) => costCoinCount.Add(count);
    public static void AddGainCoinCount(int count) => gainCoinCount.Add(count);

    /// <summary>Nothing to set up: every counter is read when it is first needed.</summary>
    public static void Init() { }

    /// <summary>The counter behind a daily task; 0 for an unknown id.</summary>
    public static int GetTaskCurProp(int id) => id switch {
        10000 => PlayNormalModeTimes,
        10001 => PlayHeroModeTimes,
        10002 => PlayHellModeTimes,
        10100 => UnlockAMap,
        10200 => PlayEndlessModeTimes,
        >= 10300 and <= 10303 => PassLevelCount,
        10403 => LittleRedPlayEnless,
        10503 => AlicePlayEnless,
        10603 => AlibabaPlayEnless,
        10703 => AishaPlayEnless,
        10803 => BobbyPlayEnless,
        >= 10900 and <= 10902 => KillMonsterCount,
        11000 or 11001 => KillBossCount,
        >= 20001 and <= 20003 => MopUpCount,
        30000 => UpgradeEquipCount,
        30001 => RemodelingEquipCount,
        30002 => UpLevelClassEquipCount,
        30003 => CompoundEquipCount,
        40000 => UpTalentCount,
        40001 => UpMasterCount,
        40002 => UpHeroLevelCount,
        50100 => CostDiamondCount,
        50300 => GainDiamondCount,
        >= 50500 and <= 50504 => WatchAdCount,
        50600 => OpenBraveBoxCount,
        50700 => OpenMasterBoxCount,
        >= 50800 and <= 50802 => OpenBoxCount,
        50900 => BuyPackCount,
        51000 => RechargeCount,
        50200 => CostCoinCount,
        50400 => GainCoinCount,
        _ => 0,
    };
}
