using static Lanternwood.Game.AntiAddictionType;

namespace Lanternwood.Bot;

/// <summary>A player whom the monkey can be.</summary>
/// <param name="Prepare">Makes the save of a player who has chosen a first hero; without it the data folder is empty.</param>
public sealed record MonkeyProfile(string Name, Action? Prepare = null) {
    public static MonkeyProfile New { get; } = new("new");
    public static MonkeyProfile Rich { get; } = new("rich", Players.MakeRich);

    public static IReadOnlyList<MonkeyProfile> All { get; } = [
        New,
        Rich,
        new("poor", MakePoor) { InEachScene = EmptyPurses },
        new("halfway", MakeHalfway) { RemoteKeys = new() { ["VIPSwitch"] = "1" } },
        new("minor") { Ages = [未认证_不能继续, 未成年_待处理, 未成年_待处理, 未认证_可以继续] },
        new("veteran", Players.MakeVeteran),
        new("store review", MakeHalfway) { RemoteKeys = new() { ["iOS Audit"] = $"{VekUtils.ThisVersionNameIntValue}" } },
        new("hell", MakeHellPlayer),
        new("outdated") { IsUpdateOffered = true },
    ];

    /// <summary>Runs whenever the menu or a run is entered.</summary>
    public Action? InEachScene { get; init; }
    /// <summary>What the channel says of the player, at one start after the other.</summary>
    public AntiAddictionType[] Ages { get; init; } = [已成年];
    public bool IsUpdateOffered { get; init; }
    /// <summary>Where the services differ from their offers.</summary>
    public Dictionary<string, string> RemoteKeys { get; init; } = [];

    private static UserDataManager Profile => UserDataManager.instance;

    private static void MakePoor() {
        Players.Finish(2);
        Profile.AddAcountExp(1500);
        Gear.GiveAssortment(20);
        Gear.GiveMaterials(scrolls: 100, stones: 0, coins: 0);
    }

    /// <summary>Packs cost nothing here, so no monkey stays poor by itself.</summary>
    private static void EmptyPurses() {
        Profile.CoinValue = 0;
        Profile.DiamondValue = 0;
        foreach (var item in (ItemType[])[ItemType.洗炼石, ItemType.复活卷轴, ItemType.无尽门票]) Profile.AddUserItem(item, -Profile.UserItemNum(item));
    }

    private static void MakeHalfway() {
        Players.Finish(4);
        Profile.AddAcountExp(5000);
        Gear.GiveAssortment(30);
        Gear.GiveMaterials(scrolls: 20, stones: 20, coins: 20_000);
        Profile.DiamondValue = 1000;
    }

    /// <summary>Was last in the challenges of the hell mode.</summary>
    private static void MakeHellPlayer() {
        Players.MakeRich();
        Players.Finish(3, SchemaType.HellSchema);
        Players.Choose(PlayerRole.ALICE);
        Profile.CurSchemaTypeRecord(SchemaType.HellSchema);
        Profile.ChallengeTypeRecord(isChallenge: true);
    }
}
