namespace Lanternwood.Game;

/// <summary>Gives rewards to the player, at once and without any show.</summary>
public static class BoxGrant {
    private static UserDataManager Profile => UserDataManager.instance;

    /// <summary>
    /// A unit that names nothing is logged and skipped. Returns copies of the units, in which a row of the equipment table is replaced
    /// by the uuid of the last piece made of it (0 for none).
    /// </summary>
    public static List<BoxUnit> Grant(IEnumerable<BoxUnit> units) {
        List<BoxUnit> granted = [.. units.Select(static unit => unit.Copy())];
        foreach (var unit in granted) {
            string asked = unit.ToString();
            if (!TryGrant(unit)) Log.Error($"the reward {asked} names nothing that can be granted");
        }
        MultiDynamicGroup<EquipData>.Instance.SaveIndexes();
        return granted;
    }

    private static bool TryGrant(BoxUnit unit) {
        switch (unit.type) {
            case BoxUnitType.Equip:
                var row = EquipInfo.Of(unit.id);
                unit.id = row is null ? 0 : GrantPieces(new((int)row.type, row.quality, row.lv), unit.num);
                return unit.id != 0;
            case BoxUnitType.EquipCode: return EquipInfo.Of(unit.id) is not null && GrantPieces(EquipRewardCode.Decode(unit.id), unit.num) != 0;
            case BoxUnitType.Material: return GrantMaterial(unit.id, unit.num);
            case BoxUnitType.Coin: return Profile.AddCoin(unit.num);
            case BoxUnitType.Diamond: return Profile.AddDiamond(unit.num);
            case BoxUnitType.Prop: return GrantProp((Prop_Item)unit.id);
            case BoxUnitType.Special: return GrantSpecial(unit);
            default: return false;
        }
    }

    /// <summary>Returns the uuid of the last piece.</summary>
    private static int GrantPieces(EquipItemInfo info, int count) {
        int uuid = 0;
        for (int i = 0; i < count; i++) uuid = EquipManager.instance.GetEquip(info, isSave: false, isLimitByLv: true)?.uuid ?? 0;
        return uuid;
    }

    private static bool GrantMaterial(int material, int count) {
        if (material == MaterialId.Energy) Profile.AddEnergy(count);
        else if (MaterialId.ItemOf(material) is { } item and not ItemType.勋章) Profile.AddUserItem(item, count);
        else return false;
        return true;
    }

    private static bool GrantProp(Prop_Item prop) {
        if (PropInfo.Of(prop) is null) return false;
        Profile.AddOwnProp(prop);
        if (prop.ExclusiveOwner() is { } hero) Packs.OfHero(hero).MarkBought();
        return true;
    }

    private static bool GrantSpecial(BoxUnit unit) {
        if (unit.Hero is { } hero) {
            Profile.UnlockRole(hero);
            Profile.ReportHeroGained(hero);
            return true;
        }
        switch ((SpecialGrant)unit.id) {
            case SpecialGrant.MonthCard:
                MonthCardVIPManager.instance.AddMonthCardVip(MonthCardVIPManager.CardDays, MonthCardVIPManager.Animated);
                return true;
            case SpecialGrant.RemoveAds:
                AdsManager.RemoveAds(includeVideo: true);
                DataCoder.SaveValue("RemoveADGift", true);
                DataCoder.SaveValue("TimeRemoveADGift", true);
                return true;
            default: return false;
        }
    }
}
