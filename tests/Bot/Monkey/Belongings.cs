namespace Lanternwood.Bot;

/// <summary>What the player owns and has reached, in words, to be compared across a restart.</summary>
internal sealed class Belongings(HashSet<string> facts) {
    private readonly HashSet<string> facts = facts;

    private static UserDataManager Profile => UserDataManager.instance;

    public static Belongings OfPlayer() => new([.. Purses().Select(static purse => $"{purse.Name} {purse.Count}"), .. Progress(), .. Equipment()]);

    public static string? NegativePurse() =>
        Purses().Concat(Energy()).Where(static purse => purse.Count < 0).Select(static purse => $"a purse is below zero: {purse.Name}").FirstOrDefault();

    /// <summary>None if they are the same.</summary>
    public string? DifferenceTo(Belongings later) =>
        facts.SetEquals(later.facts) ? null : $"{string.Join(", ", facts.Except(later.facts).Take(5))} became {string.Join(", ", later.facts.Except(facts).Take(5))}";

    private static IEnumerable<(string Name, long Count)> Purses() => [
        ("coins", Profile.CoinValue),
        ("diamonds", Profile.DiamondValue),
        .. Enum.GetValues<ItemType>().Select(static item => ($"{item}", (long)Profile.UserItemNum(item))),
    ];

    private static IEnumerable<(string Name, long Count)> Energy() => EnergyManager.AllClocks.Select(static clock => (clock.Name, (long)clock.NowEnergy));

    private static IEnumerable<string> Progress() => [
        $"account {Profile.AccountInfo.Value.accountLv}+{Profile.AccountInfo.Value.curExp}",
        $"month card until day {MonthCardVIPManager.instance.MonthCardVipDays()}",
        .. Profile.OwnProp.Value.Select(static prop => $"prop {prop}"),
        .. new[] { Profile.BestScore, Profile.BestHeroScore, Profile.BestHellScore }.Select(static best => $"{best.Key} {best.Value.maxChapter}-{best.Value.maxLv}"),
        .. Enum.GetValues<PlayerRole>().Select(static hero =>
            $"{hero} {(Profile.HaveRole(hero) ? "owned" : "locked")} level {Profile.GetRole(hero).roleLv}+{Profile.GetRole(hero).curExp} " +
            $"mastery {RoleAttributeUpManager.instance.GetRoleGropUpLv(hero)} endless {Profile.EndlessScore.Value.GetValueOrDefault(hero)}"),
    ];

    private static IEnumerable<string> Equipment() => [
        $"worn {string.Join(' ', EquipManager.instance.equipPartItems.Value)}",
        .. MultiDynamicGroup<EquipData>.Instance.Infos.Values.Select(static piece =>
            $"piece {piece.uuid}: row {piece.Id} level {piece.lv}+{piece.breakNum} locked {piece.isLock} " +
            $"affixes {string.Join(' ', piece.effect.Select(static affix => affix.Id))}"),
    ];
}
