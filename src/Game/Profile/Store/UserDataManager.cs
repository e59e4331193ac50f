namespace Lanternwood.Game;

/// <summary>
/// The player's profile: everything that is kept between runs. It is read once, and each value is written as it changes. Others
/// read its fields, and change coins, items and levels only through its operations.
/// </summary>
[Order(-100)] // The other managers ask it while they are being made.
public sealed partial class UserDataManager : Component {
    private const string OldPlayerKey = "OldPlayer", BranchKey = "PlayerBranch", NewUserKey = "NewUserData", NewBranch = "B";

    public static UserDataManager instance { get; private set; } = null!;

    /// <summary>The first start with this save.</summary>
    public bool isNewPlayer;
    public readonly UniPair<string, SettingInfo> PlaySettingInfo = new(SettingInfo.SaveKey, new());

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        isNewPlayer = !DataCoder.LoadValue<bool>(OldPlayerKey);
        if (isNewPlayer) DataCoder.SaveValue(OldPlayerKey, true);
        LoadFeatures();
        StaticGroup<UserDataInfo>.Reload();
        LevelRewards.Reload<UserDataInfo>();
        LoadHeroes();
        StaticGroup<TalentDataInfo>.Reload();
        LoadInventory();
        PlaySettingInfo.Load();
        LoadLevels();
        LoadRecords();
        LoadCounters();
        this.AddEventListener(ProfileEvents.AccountLevel, _ => RefrshAdventure());
        this.AddEventListener(ProfileEvents.HeroLevel, _ => RefrshSkillData());
    }

    // The skill table is loaded by another manager, after this one was made.
    protected override void OnStart() {
        if (instance == this) RefrshSkillData();
    }

    private static Dictionary<K, int> Zeros<K>() where K : struct, Enum => Enum.GetValues<K>().ToDictionary(static key => key, static _ => 0);

    private static void Store<T>(UniPair<string, T> pair, T value) {
        pair.Value = value;
        pair.Save();
    }

    private static int Count(UniPair<string, int> counter) {
        Store(counter, counter.Value + 1);
        return counter.Value;
    }

    private static int Count<K>(UniPair<string, Dictionary<K, int>> counters, K key) where K : notnull {
        counters.Value[key] = counters.Value.GetValueOrDefault(key) + 1;
        counters.Save();
        return counters.Value[key];
    }
}
