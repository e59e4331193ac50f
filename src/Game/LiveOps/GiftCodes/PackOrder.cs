using static Lanternwood.Game.GiftType;

namespace Lanternwood.Game;

/// <summary>A gift of one whole pack, named by any of the ids that it has had.</summary>
/// <param name="OnlyBefore">The pack whose bought flag stops it; none if it can be had again.</param>
public sealed record PackOrder(string Code, string PackId, Func<List<BoxUnit>> Grant, GiftType? OnlyBefore = null) : GiftOrder(Code) {
    public override string Report => $"支付-{PackId}|{Code}";
    public bool CanBeHad => OnlyBefore?.IsBought() != true;

    /// <summary>None, with a line in the log, for an id that the game does not know.</summary>
    public static PackOrder? Of(string code, string packId) {
        if (OneTimePack(packId) is { } once) return new(code, packId, () => GrantPack(once), once);
        if (FixedPack(packId) is { } pack) return new(code, packId, () => GrantPack(pack));
        if (packId is "VIP Pack" or "VIP Pack 2" or "VIP Pack 3") return new(code, packId, GrantMonthCard);
        if (PackInfo.Of(packId) is { kind: PackKind.Diamonds } offer)
            return new(code, packId, () => [new(BoxUnitType.Diamond, 0, DiamondOffer.Take(offer))]);
        if (ActivityManager.activtyFullDataList?.Find(activity => activity.activityid == packId) is { } limited)
            return new(code, packId, limited.DrawContents);
        Log.Error($"a gift code names the unknown pack '{packId}'");
        return null;
    }

    public override List<BoxUnit>? Take(AutoSaveHashSet<string> used) => CanBeHad && used.AddAndSave(Code) ? Grant() : null;

    private static List<BoxUnit> GrantPack(GiftType gift) {
        gift.MarkBought();
        if (gift.UnlockedHero() is not { } hero) return ShopPanel.GetGiftBoxList(gift);
        UserDataManager.instance.UnlockRole(hero);
        return GrantPack(Packs.OfHero(hero));
    }

    private static List<BoxUnit> GrantMonthCard() {
        MonthCardVIPManager.instance.AddMonthCardVip(MonthCardVIPManager.CardDays, MonthCardVIPManager.Animated);
        return [];
    }

    private static GiftType? OneTimePack(string id) => id switch {
        "Adv Pack 1" or "Adv Pack 1-1" or "Adv Pack 1-3" => 初级礼包,
        "Adv Pack 2" or "Adv Pack 2-3" => 勇者礼包,
        "Adv Pack 3" or "Adv Pack 3-3" => 大师礼包,
        "Merge Pack1" or "Merge Pack2" or "Merge Pack3" or "Merge Pack4" or "Merge Pack5" => MergePack1 + (id[^1] - '1'),
        "Alice Pack" => 爱丽丝角色礼包,
        "Alibaba Pack" => 阿里巴巴角色礼包,
        "Red Pack" => 小红帽角色礼包,
        "Elsa Pack" => ElsaGift,
        "Bobby Pack" => BobbyGift,
        "One Dollar 1" or "One Dollar 2" or "One Dollar 3" or "One Dollar 4" or "One Dollar 5" => EveryDaySupplyGift + (id[^1] - '1'),
        "Time Pack 5" => TimeAlibabaGift,
        "Time Pack 6" or "Time Pack 6-1" or "Time Pack 6-3" => TimeElsaGift,
        "Time Pack 4" or "Time Pack 4-1" or "Time Pack 4-3" => TimeTenBoxGift,
        "Time Pack 1" or "Time Pack 1-3" => TimeFourQualityGift,
        "Time Pack 2" or "Time Pack 2-1" or "Time Pack 2-3" => TimeFiveQualityGift,
        "Time Pack 7" => TimeBobbyGift,
        _ => null,
    };

    private static GiftType? FixedPack(string id) => id switch {
        "Merge Pack" => 宝石合成礼包,
        "Material Pack" or "Material Pack First" => 宝石强化礼包,
        "Daily Pack 1" => EveryDaySupplyGift,
        "Daily Pack 2" or "Daily Pack 2-3" => EveryDayGropUpGift,
        "Daily Pack 3" or "Daily Pack 3-3" => EveryDayAdvanceGift,
        "Daily Pack 4" or "Daily Pack 4-3" => EveryDayTicketGift,
        "Daily Pack 5" or "Daily Pack 5-3" => EveryDayStoneGift,
        _ => null,
    };
}
