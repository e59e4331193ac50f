namespace Lanternwood.Game;

// What achievements read from the profile, the equipment and the chapters. Conditions are 1 or 0.
partial class TaskAndAchiveManager {
    private const int SeasonedHeroLevel = 5, PolishedEquipLevel = 5;
    private const int Green = 2, Blue = 3, Purple = 4, Yellow = 5;

    private static UserDataManager Profile => UserDataManager.instance;

    public static int PlayerCountLevel => Profile.AccountInfo.Value.accountLv;
    public static int TotalHeroCount => Enum.GetValues<PlayerRole>().Count(Profile.HaveRole);
    public static int TelentLevel => Profile.TalentCurLevel.Value.curLevel;
    public static int TotalResolve => Profile.RecoveryCount.Value;
    public static int TotalRemodeling => Profile.ResetEntryCount.Value;
    public static int TotalBreak => Profile.BreakCount.Value;

    public static int LittleRedOver => IsSeasoned(PlayerRole.LittleRedRidingHood);
    public static int AliceOver => IsSeasoned(PlayerRole.ALICE);
    public static int AlibabaOver => IsSeasoned(PlayerRole.ALIBABA);
    public static int ElsaOver => IsSeasoned(PlayerRole.Elsa);
    public static int BobbyOver => IsSeasoned(PlayerRole.Bobby);

    public static int GetOnlyLittleRed => HasExclusiveProp(PlayerRole.LittleRedRidingHood, OnlyLittleRed);
    public static int GetOnlyAlice => HasExclusiveProp(PlayerRole.ALICE, OnlyAlice);
    public static int GetOnlyAlibaba => HasExclusiveProp(PlayerRole.ALIBABA, OnlyAlibaba);
    public static int GetOnlyElsa => HasExclusiveProp(PlayerRole.Elsa, OnlyElsa);
    public static int GetOnlyBobby => HasExclusiveProp(PlayerRole.Bobby, OnlyBobby);

    public static int LittleRedMaster => GrowthLevel(PlayerRole.LittleRedRidingHood);
    public static int AliceMaster => GrowthLevel(PlayerRole.ALICE);
    public static int AlibabaMaster => GrowthLevel(PlayerRole.ALIBABA);
    public static int ElsaMaster => GrowthLevel(PlayerRole.Elsa);
    public static int BobbyMaster => GrowthLevel(PlayerRole.Bobby);

    public static int DressGreenEquip => WearsOnly(Green);
    public static int DressBlueEquip => WearsOnly(Blue);
    public static int DressPurpleEquip => WearsOnly(Purple);
    public static int DressYellowEquip => WearsOnly(Yellow);
    public static int DressLv5GreenEquip => WearsOnlyPolished(Green);
    public static int DressLv5BlueEquip => WearsOnlyPolished(Blue);
    public static int DressLv5PurperEquip => WearsOnlyPolished(Purple);
    public static int DressLv5YellowEquip => WearsOnlyPolished(Yellow);

    public static int GetTotalGreenCompound => Merges(Green);
    public static int GetTotalBlueCompound => Merges(Blue);
    public static int GetTotalPurpleCompound => Merges(Purple);
    public static int GetTotalYellowCompound => Merges(Yellow);

    /// <summary>
    /// Chapters open or passed in all modes. The first hero and hell chapters
    /// are open from the start, and count only once they can be played.
    /// </summary>
    public static int TotalUnlockMap {
        get {
            var states = from mode in ChapterManager.Modes
                         from chapter in Enumerable.Range(1, ChapterManager.HellModeChapter)
                         select ChapterManager.Record(mode, chapter)?.state;
            int count = states.Count(static state => state is ChapterState.Open or ChapterState.Passed);
            return count switch { <= 10 => count - 2, <= 16 => count - 1, _ => count };
        }
    }

    /// <summary>The value behind an achievement with a target; 0 for an unknown id.</summary>
    public static int GetAchievementProp(int id) => id switch {
        >= 10000 and <= 10003 => PlayerCountLevel,
        >= 10100 and <= 10103 => TotalHeroCount,
        >= 10400 and <= 10407 => LittleRedMaster,
        >= 10500 and <= 10507 => AliceMaster,
        >= 10600 and <= 10607 => AlibabaMaster,
        >= 10700 and <= 10707 => ElsaMaster,
        >= 10800 and <= 10807 => BobbyMaster,
        >= 10900 and <= 10903 => TelentLevel,
        >= 20000 and <= 20007 => TotalKillMonster,
        >= 20100 and <= 20105 => TotalKillBoss,
        >= 20200 and <= 20205 => TotalPlayEndless,
        >= 20300 and <= 20303 => TotalUnlockMap,
        >= 20400 and <= 20406 => TotalMopUp,
        >= 30100 and <= 30104 => TotalResolve,
        >= 30200 and <= 30205 => TotalCompound,
        >= 30300 and <= 30302 => TotalUplevelClass,
        >= 30400 and <= 30407 => TotalUpgrade,
        >= 30500 and <= 30507 => TotalRemodeling,
        >= 30600 and <= 30606 => TotalBreak,
        >= 40000 and <= 40006 => TotalCostDiamond,
        >= 40100 and <= 40106 => TotalCostcoin,
        >= 40200 and <= 40206 => TotalGainDiamond,
        >= 40300 and <= 40306 => TotalGainCoin,
        >= 40400 and <= 40407 => TotalWatchAD,
        >= 40500 and <= 40507 => TotalOpenBox,
        _ => 0,
    };

    /// <summary>The condition behind an achievement without a target; 0 for an unknown id.</summary>
    public static int GetAchiementResult(int id) => id switch {
        10200 => LittleRedOver,
        10201 => AliceOver,
        10202 => AlibabaOver,
        10203 => ElsaOver,
        10204 => BobbyOver,
        10300 => GetOnlyLittleRed,
        10301 => GetOnlyAlice,
        10302 => GetOnlyAlibaba,
        10303 => GetOnlyElsa,
        10304 => GetOnlyBobby,
        30000 => DressGreenEquip,
        30001 => DressBlueEquip,
        30002 => DressPurpleEquip,
        30003 => DressYellowEquip,
        30004 => DressLv5GreenEquip,
        30005 => DressLv5BlueEquip,
        30006 => DressLv5PurperEquip,
        30007 => DressLv5YellowEquip,
        _ => 0,
    };

    private static int IsSeasoned(PlayerRole hero) => Profile.GetRole(hero).roleLv >= SeasonedHeroLevel ? 1 : 0;
    private static int HasExclusiveProp(PlayerRole hero, int timesGot) => timesGot > 0 || Profile.HaveExclusiveProp(hero) ? 1 : 0;
    private static int GrowthLevel(PlayerRole hero) => RoleAttributeUpManager.instance.GetRoleGropUpLv(hero);
    private static int Merges(int quality) => Profile.CompoundNumber.Value.GetValueOrDefault(quality);
    private static int WearsOnly(int quality) => EquipManager.instance.equipPartQuality.Value.All(worn => worn == quality) ? 1 : 0;
    private static int WearsOnlyPolished(int quality) =>
        EquipManager.instance.equipPartLevel.Value.All(static level => level == PolishedEquipLevel) ? WearsOnly(quality) : 0;
}
