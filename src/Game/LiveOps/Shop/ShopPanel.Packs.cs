using static Lanternwood.Game.GiftType;

namespace Lanternwood.Game;

// The fixed packs: which are on offer, and their grant.
partial class ShopPanel {
    private const int HeroPackLevel = 3;

    [Authored] public List<PackCard> giftCards = [];

    /// <summary>Random parts are drawn anew with every call.</summary>
    public static List<BoxUnit> GetGiftBoxList(GiftType giftType) => [.. giftType.Contents().SelectMany(static item => item.Draw())];
    public static bool GetBuyGiftState(GiftType giftType) => giftType.IsBought();

    public static void OpenGift(GiftType giftType) {
        if (GetGiftBoxList(giftType) is [_, ..] units) BoxOpenPanel.Open(units, BoxType.勇者宝箱);
    }

    public static void PaySuccess(GiftType giftType) {
        TaskAndAchiveManager.AddRechargeCount();
        giftType.MarkBought();
        OpenGift(giftType);
        PackStore.Confirm();
        TaskAndAchiveManager.AddBuyPackCount();
    }

    public void RefreshGiftStateList() {
        foreach (var card in giftCards) {
            card.Node.Active = IsOffered(card.gift);
            if (!card.Node.Active) continue;
            card.Show(PriceEntry(card.gift), () => PaySuccess(card.gift == 宝石合成礼包 ? Packs.MergePack : card.gift));
            GetShowText(card);
        }
        GiftGO.Active = type == WithBoxesAndPacks && giftCards.Exists(static card => card.Node.Active);
    }

    private static bool IsOffered(GiftType gift) => gift switch {
        初级礼包 => !gift.IsBought(),
        勇者礼包 => !gift.IsBought() && 初级礼包.IsBought(),
        大师礼包 => !gift.IsBought() && 初级礼包.IsBought() && 勇者礼包.IsBought(),
        宝石合成礼包 => !IsLocked && !Packs.MergePack.IsBought(),
        宝石强化礼包 => !IsLocked,
        _ => !gift.IsBought()
            && gift.PropOwner() is { } hero
            && ((PackStore.HasPaid && Profile.HaveRole(hero)) || Profile.GetRole(hero).roleLv >= HeroPackLevel),
    };

    private static string PriceEntry(GiftType gift) => gift switch {
        初级礼包 => "Adv Pack 1-3",
        勇者礼包 => "Adv Pack 2-3",
        大师礼包 => "Adv Pack 3-3",
        宝石合成礼包 => $"Merge Pack{EquipManager.instance.GetLevelClass()}",
        宝石强化礼包 => gift.IsBought() ? "Material Pack" : "Material Pack First",
        爱丽丝角色礼包 => "Alice Pack",
        阿里巴巴角色礼包 => "Alibaba Pack",
        小红帽角色礼包 => "Red Pack",
        ElsaGift => "Elsa Pack",
        _ => "Bobby Pack",
    };

    /// <summary>The texts that name a prop or the player's class; the others stand in the template.</summary>
    private static void GetShowText(PackCard card) {
        if (card.gift == 宝石合成礼包) {
            card.txt_name.Value = "UI_商店礼包_名称_宝石合成".ToText(EquipManager.instance.GetLevelClass());
            card.txt_description.Value = "UI_商店礼包_说明_宝石合成".ToText(EquipManager.instance.GetLevelClass());
            return;
        }
        string? description = card.gift switch {
            初级礼包 => "UI_商店礼包_说明_初级",
            爱丽丝角色礼包 => "UI_商店礼包_说明_爱丽丝",
            阿里巴巴角色礼包 => "UI_商店礼包_说明_阿里巴巴",
            小红帽角色礼包 => "UI_商店礼包_说明_小红帽",
            ElsaGift => "UI_商店礼包_说明_艾莎",
            BobbyGift => "UI_商店礼包_说明_托尔",
            _ => null,
        };
        var prop = card.gift.PropOwner()?.ExclusiveProp() ?? Prop_Item.阿拉灯神灯;
        if (description is not null) card.txt_description.Value = description.ToText($"<color=red>{$"props_name_{(int)prop}".ToText()}</color>");
    }

    [Operation]
    public void GetSkillPorpDes(int propItem) => SkillPropDesPanel.Show(propItem, DescriptionType.Prop);
}
