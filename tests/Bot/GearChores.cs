using static Lanternwood.Game.EquipEffect;

namespace Lanternwood.Bot;

/// <summary>The part of the <see cref="Chores"/> that makes the most of the equipment.</summary>
public sealed class GearChores(MenuHand hand) {
    private const string Detail = "EquipItemDetailPanel/";
    /// <summary>Fewer are not worth the walk to the cauldron.</summary>
    private const int ScrapHeap = 6;
    /// <summary>With so many stones it also gambles on a wanted entry that rolled low.</summary>
    private const int PlentyOfStones = 40;
    /// <summary>Share of an entry's range.</summary>
    private const float GoodRoll = 0.75f;
    private static readonly EquipPart[] parts = Enum.GetValues<EquipPart>();
    private static readonly EquipEffect[] wantedEffects = [攻击, 生命, 防御, 暴击, 攻速, BOSS伤害, 闪避, 生命百分比增加, 攻击百分比增加, 免伤百分比增加];

    private readonly Screen screen = hand.Screen;

    private static UserDataManager Profile => UserDataManager.instance;
    private static EquipManager Equipment => EquipManager.instance;
    private static IEnumerable<EquipData> Worn => parts.Select(Equipment.GetWorn).OfType<EquipData>();
    private static int Stones => Profile.UserItemNum(ItemType.洗炼石);

    /// <summary>On the hero screen.</summary>
    public void Improve() {
        Merge();
        Dismantle();
        if (screen.IsShown("wearBest/news")) hand.Do("wear", "wearBest");
        foreach (var piece in Worn.Where(CanBreak)) BreakThrough(piece);
        MenuHand.Repeat(() => NextToUpgrade() is not null, () => Upgrade(NextToUpgrade()!));
        foreach (var piece in Worn.Where(static piece => WeakEntry(piece) >= 0)) Reforge(piece);
    }

    /// <summary>On the chapter page: a worn gold piece follows the class that is being found, which it needs for its break-throughs.</summary>
    public void Promote(long diamonds) {
        var piece = Worn.FirstOrDefault(static worn => worn.StaticInfo.quality == EquipInfo.Gold && Spares(worn).Any(spare => spare.StaticInfo.Class > worn.StaticInfo.Class));
        if (piece is null || !screen.CanTap("Chapters/promotion")) return;
        if (diamonds < PromotionPrice.Parse(GameManager.instance.GetLevelUpEquipPrice()).Promotion * (piece.breakNum + 1)) return;
        hand.Go("Chapters/promotion");
        Pick(screen.Until<LevelClassPanel>().equipPackageItems, piece);
        hand.TapAndAgree("LevelClassPanel/promote");
        hand.Count("promotion");
        hand.AnswerPopUps();
    }

    private static IEnumerable<EquipData> Spares(EquipData worn) => Equipment.GetNoEquipItem().Where(spare => spare.StaticInfo.parts == worn.StaticInfo.parts);

    private void Pick(List<EquipPackageItem> cells, EquipData piece) {
        var cell = cells.Find(cell => cell.Piece.uuid == piece.uuid)!;
        screen.ScrollTo(cell.Node);
        screen.Tap(cell);
    }

    private void Merge() => MenuHand.Repeat(Equipment.CheckCanCompound, () => {
        screen.OpenMerge();
        screen.Wait(0.5f);
        screen.Tap("EquipCompound/quick");
        hand.TapAndAgree("QuickCompound/confirm");
        hand.Count("merge");
        hand.AnswerPopUps();
        if (screen.IsShown("QuickCompound")) screen.Tap("QuickCompound/done");
        hand.Go("EquipCompound/close");
    });

    /// <summary>Spares of a class below the worn one, and worn pieces whose refund makes a spare the better one.</summary>
    private void Dismantle() {
        var outgrown = Worn.Where(IsOutgrown).ToList();
        var scrap = Worn.SelectMany(static worn => Spares(worn).Where(spare => spare.StaticInfo.Class < worn.StaticInfo.Class && spare.StaticInfo.attribute <= worn.StaticInfo.attribute)).ToList();
        if (outgrown.Count == 0 && scrap.Count < ScrapHeap) return;
        screen.OpenDismantle();
        screen.Wait(0.5f);
        var cells = EquipResolve.instance!.equipPackageItems;
        foreach (var piece in cells.Select(static cell => cell.Piece).Intersect(outgrown.Concat(scrap)).ToList()) Pick(cells, piece);
        hand.TapAndAgree("EquipResolve/dismantle");
        hand.Count("dismantling");
        hand.AnswerPopUps();
        hand.Go("EquipResolve/close");
    }

    private static bool IsOutgrown(EquipData worn) {
        // The gain must also make up for the entries that were reforged on the old piece.
        const float scrollRefund = 0.9f, coinRefund = 0.8f, leastGain = 1.1f;
        if (Spares(worn).MaxBy(static spare => spare.attributeValue) is not { } best || best.StaticInfo.attribute <= worn.StaticInfo.attribute) return false;
        var paid = Equipment.GetUpgradeRestitutionInfo(worn.lv);
        float scrolls = Equipment.ReturnEquipScroll(worn.StaticInfo.parts) + paid.items * scrollRefund;
        float coins = Profile.CoinValue + paid.golds * coinRefund;
        var trial = Equipment.GetEquipData(best.StaticInfo.type, best.StaticInfo.quality, unlessEntry: true, best.StaticInfo.lv)!;
        trial.Lv = best.lv;
        while (UpgradePrice.Of(trial) is { } price && price.Scrolls <= scrolls && price.Coins <= coins) {
            scrolls -= price.Scrolls;
            coins -= price.Coins;
            trial.Lv++;
        }
        return trial.attributeValue > leastGain * worn.attributeValue;
    }

    private void OpenDetail(EquipData worn) {
        screen.Tap(RoleDetail.instance!.equipItemList[(int)worn.StaticInfo.parts - 1].GetBelow<EquipItem>()!);
        screen.Wait(0.3f);
    }

    private static bool CanBreak(EquipData piece) => piece.StaticInfo.quality == EquipInfo.Gold && piece.lv == Equipment.GetEquipMaxLv(piece)
        && Equipment.GetBrekInfo(piece.breakNum) is { } price && price.golds <= Profile.CoinValue && Equipment.HasBreakMaterials(piece);

    private void BreakThrough(EquipData piece) {
        OpenDetail(piece);
        hand.Go(Detail + "break");
        var panel = screen.Until<EquipBreak>();
        foreach (var cell in panel.equipPackageItems.Take(panel.equipmentBreakInfo.items)) screen.Tap(cell);
        hand.TapAndAgree("EquipBreak/confirm");
        hand.Count("break-through");
        hand.AnswerPopUps();
    }

    /// <summary>The lowest piece first. The coins for a talent or a break-through that is due are left alone.</summary>
    private static EquipData? NextToUpgrade() {
        var talent = Profile.TalentCurLevel.Value;
        if (Profile.openTalent && talent.cost > 0 && talent.curLevel < Profile.AccountInfo.Value.accountLv) return null;
        if (Worn.Any(static piece => piece.StaticInfo.quality == EquipInfo.Gold && UpgradePrice.Of(piece) is null && Equipment.HasBreakMaterials(piece))) return null;
        return Worn.Where(UpgradePrice.IsAffordable).MinBy(static piece => piece.lv);
    }

    private void Upgrade(EquipData piece) {
        OpenDetail(piece);
        MenuHand.Repeat(() => NextToUpgrade() == piece, () => {
            screen.Tap(Detail + "upgrade");
            hand.Count("upgrade");
        });
        hand.Go(Detail + "mask");
    }

    /// <summary>The index of an entry that is worth its reforge, or -1.</summary>
    private static int WeakEntry(EquipData piece) {
        if (Stones < piece.NextResetNeedStoneNum()) return -1;
        return piece.effect.FindIndex(entry => !wantedEffects.Contains(entry.StaticInfo.type) || (Stones >= PlentyOfStones && IsLow(entry)));

        bool IsLow(EntryData entry) => entry.StaticInfo.quality < piece.StaticInfo.quality
            || entry.effect_i + 1000 * entry.effect_f < float.Lerp(entry.StaticInfo.min, entry.StaticInfo.max, GoodRoll);
    }

    private void Reforge(EquipData piece) {
        OpenDetail(piece);
        MenuHand.Repeat(() => WeakEntry(piece) >= 0, () => {
            screen.Tap($"{Detail}reforge{WeakEntry(piece)}");
            hand.Count("reforge");
        });
        hand.Go(Detail + "mask");
    }
}
