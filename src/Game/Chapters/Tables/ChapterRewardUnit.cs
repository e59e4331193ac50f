namespace Lanternwood.Game;

/// <summary>One grant of a reward step.</summary>
public sealed class ChapterRewardUnit {
    [Ordinal(0)] public ChapterRewardType type;
    [Ordinal(1)] public int num;

    public static ItemType? ItemOf(ChapterRewardType type) => type switch {
        ChapterRewardType.Tickets => ItemType.无尽门票,
        ChapterRewardType.Stones => ItemType.洗炼石,
        >= ChapterRewardType.WeaponScrolls and <= ChapterRewardType.ShoeScrolls => ItemType.武器强化劵 + (type - ChapterRewardType.WeaponScrolls),
        _ => null,
    };

    public void Grant() {
        var profile = UserDataManager.instance;
        if (ItemOf(type) is { } item) profile.AddUserItem(item, num, playAnim: true);
        else if (type == ChapterRewardType.Coins) profile.AddCoin(num, playAnim: true);
        else if (type == ChapterRewardType.Diamonds) profile.AddDiamond(num, playAnim: true);
        else if (type == ChapterRewardType.Energy) profile.AddEnergy(num, playAnim: true);
    }
}
