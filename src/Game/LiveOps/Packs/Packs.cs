using static Lanternwood.Game.GiftType;
using static Lanternwood.Game.PackItem;

namespace Lanternwood.Game;

/// <summary>What the fixed packs hold, and which of them the player has had.</summary>
public static class Packs {
    private const int MergePieces = 50;

    /// <summary>The merge pack of the player's class.</summary>
    public static GiftType MergePack => MergePack1 + (EquipManager.instance.GetLevelClass() - 1);

    public static bool IsBought(this GiftType gift) => DataCoder.LoadValue<bool>(gift.ToString());
    public static void MarkBought(this GiftType gift) => DataCoder.SaveValue(gift.ToString(), true);

    /// <summary>The pack with a hero's own prop.</summary>
    public static GiftType OfHero(PlayerRole hero) => hero switch {
        PlayerRole.ALICE => 爱丽丝角色礼包,
        PlayerRole.ALIBABA => 阿里巴巴角色礼包,
        PlayerRole.LittleRedRidingHood => 小红帽角色礼包,
        PlayerRole.Elsa => ElsaGift,
        _ => BobbyGift,
    };

    /// <summary>Whose prop a hero pack holds.</summary>
    public static PlayerRole? PropOwner(this GiftType gift) =>
        Enum.GetValues<PlayerRole>().Cast<PlayerRole?>().FirstOrDefault(hero => OfHero(hero!.Value) == gift);

    /// <summary>The hero whom a time gift unlocks; it comes with that hero's pack.</summary>
    public static PlayerRole? UnlockedHero(this GiftType gift) => gift switch {
        TimeAlibabaGift => PlayerRole.ALIBABA,
        TimeElsaGift => PlayerRole.Elsa,
        TimeBobbyGift => PlayerRole.Bobby,
        _ => null,
    };

    public static PackItem[] Contents(this GiftType gift) => gift switch {
        初级礼包 => [Coins(1000), Diamonds(100), Material(MaterialId.Revive, 4), Piece(quality: 3), Prop(Prop_Item.阿拉灯神灯)],
        勇者礼包 => [Coins(2000), Diamonds(200), Material(MaterialId.Revive, 8), Piece(quality: 4)],
        大师礼包 => [Coins(4000), Diamonds(400), Material(MaterialId.Revive, 16), Piece(quality: 5)],
        宝石合成礼包 => [Pieces(MergePieces, equipClass: 0)],
        宝石强化礼包 => [.. Scrolls(10)],
        EveryDaySupplyGift => [Coins(1000), Diamonds(50), Material(MaterialId.Energy, 20)],
        EveryDayGropUpGift => [Box(BoxType.勇者宝箱, isAd: true), Material(MaterialId.Energy, 40)],
        EveryDayAdvanceGift => [Material(MaterialId.Stone, 10), .. Scrolls(5)],
        EveryDayTicketGift => [Box(BoxType.大师宝箱, isAd: true)],
        EveryDayStoneGift => [Material(MaterialId.Stone, 50)],
        TimeTenBoxGift => [Box(BoxType.连抽宝箱, isAd: false)],
        TimeFourQualityGift => [Piece(quality: 4)],
        TimeFiveQualityGift => [Piece(quality: 5)],
        >= MergePack1 and <= MergePack5 => [Pieces(MergePieces, equipClass: gift - MergePack1 + 1)],
        _ => gift.PropOwner() is { } hero ? [Prop(hero.ExclusiveProp())] : [],
    };

    private static IEnumerable<PackItem> Scrolls(int each) => ((int[])[1, 2, 3, 4, 9, 10]).Select(scroll => Material(scroll, each));
}
