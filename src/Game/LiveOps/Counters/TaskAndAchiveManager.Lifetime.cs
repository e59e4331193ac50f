namespace Lanternwood.Game;

// The counters that never start again.
partial class TaskAndAchiveManager {
    /// <summary>Who cannot watch ads any more is credited with so many, once.</summary>
    private const int AdsForRemoval = 100;

    private static readonly AutoSaveValue<int> totalKillMonster = new("_ttkm_1");
    private static readonly AutoSaveValue<int> totalKillBoss = new("_ttkb_2");
    private static readonly AutoSaveValue<int> totalPlayEndless = new("_tpe_3");
    private static readonly AutoSaveValue<int> totalMopUp = new("_ttmu_4");
    private static readonly AutoSaveValue<int> onlyLittleRed = new("_olr_1");
    private static readonly AutoSaveValue<int> onlyAlice = new("_olal_2");
    private static readonly AutoSaveValue<int> onlyAlibaba = new("_olalb_3");
    private static readonly AutoSaveValue<int> onlyElsa = new("_ole_4");
    private static readonly AutoSaveValue<int> onlyBobby = new("_olbb_5");
    private static readonly AutoSaveValue<int> totalCompound = new("_ttcd_5");
    private static readonly AutoSaveValue<int> totalUplevelClass = new("_ttulc_7");
    private static readonly AutoSaveValue<int> totalUpgrade = new("_ttupg_8");
    private static readonly AutoSaveValue<int> totalCostDiamond = new("_ttcd_11");
    private static readonly AutoSaveValue<int> totalCostCoin = new("_ttcc_12");
    private static readonly AutoSaveValue<int> totalGainDiamond = new("_ttgd_14");
    private static readonly AutoSaveValue<int> totalGainCoin = new("_ttgc_13");
    private static readonly AutoSaveValue<int> totalWatchAD = new("_ttwad_15");
    private static readonly AutoSaveValue<int> totalOpenBox = new("_ttob_16");
    private static readonly AutoSaveValue<bool> isAddWatchAD = new("sfasfa_214");

    public static int TotalKillMonster => totalKillMonster.Value;
    public static int TotalKillBoss => totalKillBoss.Value;
    public static int TotalPlayEndless => totalPlayEndless.Value;
    public static int TotalMopUp => totalMopUp.Value;
    public static int OnlyLittleRed => onlyLittleRed.Value;
    public static int OnlyAlice => onlyAlice.Value;
    public static int OnlyAlibaba => onlyAlibaba.Value;
    public static int OnlyElsa => onlyElsa.Value;
    public static int OnlyBobby => onlyBobby.Value;
    public static int TotalCompound => totalCompound.Value;
    public static int TotalUplevelClass => totalUplevelClass.Value;
    public static int TotalUpgrade => totalUpgrade.Value;
    public static int TotalCostDiamond => totalCostDiamond.Value;
    public static int TotalCostcoin => totalCostCoin.Value;
    public static int TotalGainDiamond => totalGainDiamond.Value;
    public static int TotalGainCoin => totalGainCoin.Value;
    public static int TotalOpenBox => totalOpenBox.Value;

    public static int TotalWatchAD {
        get {
            if (AdsManager.IsNoAds() && !isAddWatchAD.Value) {
                isAddWatchAD.Value = true;
                AddTotalWatchAD(AdsForRemoval);
            }
            return totalWatchAD.Value;
        }
    }

    public static void AddTotalKillMonster() => Raise(totalKillMonster, 1);
    public static void AddTotalKillBoss() => Raise(totalKillBoss, 1);
    public static void AddTotalPlayEndless() => Raise(totalPlayEndless, 1);
    public static void AddTotalMopUp() => Raise(totalMopUp, 1);
    public static void AddOnlyLittleRed() => Raise(onlyLittleRed, 1);
    public static void AddOnlyAlice() => Raise(onlyAlice, 1);
    public static void AddOnlyAlibaba() => Raise(onlyAlibaba, 1);
    public static void AddOnlyElsa() => Raise(onlyElsa, 1);
    public static void AddOnlyBobby() => Raise(onlyBobby, 1);
    public static void AddTotalCompound() => Raise(totalCompound, 1);
    public static void AddTotalUplevelClass() => Raise(totalUplevelClass, 1);
    public static void AddTotalUpgrade() => Raise(totalUpgrade, 1);
    public static void AddTotalCostDiamond(int count) => Raise(totalCostDiamond, count);
    public static void AddTotalCostCoin(int count) => Raise(totalCostCoin, count);
    public static void AddTotalGainDiamond(int count) => Raise(totalGainDiamond, count);
    public static void AddTotalGainCoin(int count) => Raise(totalGainCoin, count);
    public static void AddTotalWatchAD(int count) => Raise(totalWatchAD, count);
    public static void AddTotalOpenBox(int count) => Raise(totalOpenBox, count);

    private static void Raise(AutoSaveValue<int> counter, int count) => counter.Value = int.CreateSaturating((long)counter.Value + count);
}
