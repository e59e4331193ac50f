/*
 * Fills the player's bag with chosen pieces and materials, then shows them on the bag, detail,
 * chooser, merge, dismantle, breakthrough and promotion screens. Pieces are given before the
 * screen that needs them is opened, and taps by element path then drive it to the wanted state.
 * Some samples run others as plain methods: MaterialDetail calls BagMaterials, which calls Bag,
 * and QuickMergeResults calls QuickMerge. A change to an inner sample therefore shows in the outer
 * ones too.
 */
namespace Lanternwood.Bot;

internal static class EquipmentSamples {
    [Sample(Root = "UserPackagePanel", Wait = 0.5f)]
    private static void Bag(Screen screen) {
        for (int quality = 0; quality < 5; quality++) {
            // The code is ten times the quality plus the type, so the loops give 1 to 6, 11 to 16
            // and so on up to 41 to 46, thirty pieces in all. Quality 2 with type 4 gives code 24
            // at level 9, one of the two worn pieces; the other is code 41 at level 5.
            for (int type = 1; type <= 6; type++) Gear.Give(quality * 10 + type, level: 1 + quality * type, worn: (quality, type) is (4, 1) or (2, 4));
        }
        EquipManager.instance.EquipLock(Gear.Give(243, level: 38), isLock: true);
        Gear.Give(442, level: 100).BreakNum = 7;
        Gear.GiveMaterials(scrolls: 46, stones: 12, coins: 20_000);
        screen.OpenBag();
    }

    [Sample(Root = "UserPackagePanel", Wait = 0.5f)]
    private static void BagMaterials(Screen screen) {
        Bag(screen);
        screen.Tap("UserPackagePanel/materialTab");
    }

    [Sample(UIPanelType.USER_ITEM_PANEL)]
    private static void MaterialDetail(Screen screen) {
        BagMaterials(screen);
        screen.Tap("UserPackagePanel/UserItem[6]");
    }

    [Sample(UIPanelType.EQUIP_ITEM_DETAIL_PANEL)]
    private static void GoldPieceDetail() {
        Gear.GiveMaterials(scrolls: 46, stones: 12, coins: 20_000);
        Gear.GiveMany(245, 3);
        var piece = Gear.Give(245, level: 24, worn: true);
        piece.BreakNum = 2;
        EquipItemDetailPanel.ShowWorn(piece);
    }

    [Sample(UIPanelType.EQUIP_ITEM_DETAIL_PANEL)]
    private static void MaxedPieceDetail() => EquipItemDetailPanel.Show(DetailMode.Unworn, Gear.Give(12, level: 15), left: null, right: static () => { });

    [Sample(Root = "EquipPackage")]
    private static void Chooser(Screen screen) {
        foreach (int code in (int[])[3, 13, 13, 23, 133, 143]) Gear.Give(code);
        Gear.Give(33, level: 12, worn: true);
        screen.OpenChooser(EquipPart.攻击部位3);
        screen.Tap("EquipPackage/cells/EquipPackageItem[1]");
    }

    [Sample(Root = "EquipPackage")]
    private static void EmptyChooser(Screen screen) {
        // By the numbering in Bag this single piece is of type 1, while the slot tapped below is
        // slot2.
        Gear.Give(1);
        screen.OpenHeroScreen();
        screen.Tap("RoleDetail/slot2");
    }

    [Sample(Root = "EquipCompound")]
    private static void Merge(Screen screen) {
        foreach (int code in (int[])[22, 15, 4]) Gear.GiveMany(code, 4);
        Gear.GiveAssortment(9);
        Gear.Give(431, level: 14, worn: true);
        // With the worn piece above, this makes three of code 431, one of them in use and two
        // loose.
        Gear.GiveMany(431, 2);
        screen.OpenMerge();
        screen.Tap("EquipCompound/cells/EquipPackageItem");
        // This button belongs to the detail panel that the tap on the cell brings up, so the two
        // taps can't be swapped.
        screen.Tap("EquipItemDetailPanel/right");
        screen.Tap("EquipCompound/fill");
    }

    [Sample(Root = "QuickCompound")]
    private static void QuickMerge(Screen screen) {
        foreach (int code in (int[])[31, 22, 15, 4]) Gear.GiveMany(code, 6);
        screen.OpenMerge();
        screen.Tap("EquipCompound/quick");
    }

    [Sample(Root = "QuickCompound", Wait = 0.7f)]
    private static void QuickMergeResults(Screen screen) {
        QuickMerge(screen);
        screen.Tap("QuickCompound/confirm");
    }

    [Sample(Root = "EquipResolve")]
    private static void Dismantle(Screen screen) {
        Gear.GiveAssortment(23);
        screen.OpenDismantle();
        // The highest index is 13, so with cells counted from zero the assortment has to fill at
        // least fourteen of them.
        foreach (int cell in (int[])[2, 6, 13]) screen.Tap($"EquipResolve/cells/EquipPackageItem[{cell}]");
    }

    [Sample(UIPanelType.EQUIP_BREAK_PANEL)]
    private static void BreakThrough(Screen screen) {
        Gear.GiveMaterials(scrolls: 0, stones: 0, coins: 30_000);
        Gear.GiveMany(144, 6);
        var piece = Gear.Give(144, level: 76, worn: true);
        piece.BreakNum = 5;
        // Level and break count are set before Init hands the piece to the panel, so that the
        // panel starts from the finished values.
        UIManager.Instance.Push<EquipBreak>(UIPanelType.EQUIP_BREAK_PANEL)!.Init(piece);
        for (int cell = 0; cell < 2; cell++) screen.Tap($"EquipBreak/cells/EquipPackageItem[{cell}]");
    }

    [Sample(UIPanelType.LevelClassPanel)]
    private static void EmptyPromotion() => UIManager.Instance.Push<LevelClassPanel>(UIPanelType.LevelClassPanel)!.Init();

    [Sample(UIPanelType.LevelClassPanel)]
    private static void Promotion(Screen screen) {
        foreach (int code in (int[])[41, 142, 243, 46]) Gear.Give(code);
        Gear.Give(145, level: 37, worn: true).BreakNum = 1;
        UIManager.Instance.Push<LevelClassPanel>(UIPanelType.LevelClassPanel)!.Init();
        screen.Tap("LevelClassPanel/cells/EquipPackageItem");
    }
}
