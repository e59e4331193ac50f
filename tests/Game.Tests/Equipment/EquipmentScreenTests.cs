using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class EquipmentScreenTests : EquipmentWorld {
    private const string Detail = "EquipItemDetailPanel/";

    private void TapCell(string page, int index) => screen.Tap($"{page}/cells/EquipPackageItem[{index}]");
    private string Tip => screen.Read("TipTxt");

    private EquipItemDetailPanel OpenInBag(int index = 0) {
        screen.OpenBag();
        TapCell("UserPackagePanel", index);
        return screen.Until<EquipItemDetailPanel>();
    }

    /// <summary>Too few coins or stones lead to the small shop.</summary>
    private void TapAndLeaveShop(string button) {
        screen.Tap(button);
        Assert.IsType<AlertPanel_MiniShop>(Screen.Top);
        Ui.BackToLastPanel();
    }

    [Fact]
    public void An_upgrade_charges_the_price_rounded_down_and_nothing_when_refused() {
        SetAccountLevel(20);
        (Manager.GetUpgradeInfo(1)!.items, Manager.GetUpgradeInfo(1)!.golds) = (4, 333);
        var piece = Gear.Give(201);
        Gear.GiveMaterials(scrolls: 7, stones: 0, coins: 398);
        var panel = OpenInBag();
        Assert.Equal(("8/7", "X399.6"), (panel.curMaterialNum.Value, panel.upgradeNeedCoin.Value));
        screen.Tap(Detail + "upgrade");
        Assert.Equal("Not enough scrolls", Tip);
        Gear.GiveMaterials(scrolls: 1, stones: 0, coins: 0);
        TapAndLeaveShop(Detail + "upgrade");
        Assert.Equal((1, 398, 8, false), (piece.lv, Profile.CoinValue, Manager.ReturnEquipScroll(EquipPart.攻击部位1), panel.redPointGO.Active));

        Gear.GiveMaterials(scrolls: 0, stones: 0, coins: 1);
        Assert.True(panel.redPointGO.Active && panel.upgradeNeedCoin.Color != Color.White);
        Assert.EndsWith($"+{Worth(201)} (<color=#4DF74A>+{piece.StaticInfo.attribute / 5}</color>)", panel.entryEffectList.rows[0].effectTxt.Value);
        screen.Tap(Detail + "upgrade");
        Relaunch();
        Assert.Equal((2, 0, 0), (Pieces[0].lv, Profile.CoinValue, Manager.ReturnEquipScroll(EquipPart.攻击部位1)));
        Assert.Equal(1, Profile.UpgradeCount.Value[EquipPart.攻击部位1]);
    }

    [Fact]
    public void Holding_upgrades_until_the_cap_and_its_release_is_no_tap() {
        var piece = Gear.Give(1);
        Gear.GiveMaterials(scrolls: 100, stones: 0, coins: 10_000);
        var panel = OpenInBag();
        screen.Wait(0.3f);
        var button = panel.upgradeBtn.Node.Position.AsVector2();
        screen.TapAt(button, holdSeconds: 0.6f);
        Assert.Equal(3, piece.lv);
        screen.TapAt(button, holdSeconds: 3);
        Assert.Equal((10, 10_000 - Manager.GetUpgradeRestitutionInfo(10).golds, true), (piece.lv, Profile.CoinValue, panel.maxGO.Active));
    }

    [Fact]
    public void Ten_reforges_cost_eighteen_stones_and_touch_one_entry() {
        var piece = Gear.Give(41);
        var entries = piece.effect.ToArray();
        Gear.GiveMaterials(scrolls: 0, stones: 18, coins: 0);
        OpenInBag();
        for (int i = 0; i < 9; i++) screen.Tap(Detail + "reforge1");
        string former = screen.Read(Detail + "row2/effect");
        screen.Tap(Detail + "reforge1");
        Assert.Equal(("Was: " + former, false), (screen.Read(Detail + "row2/former"), screen.IsShown(Detail + "row1/former")));
        TapAndLeaveShop(Detail + "reforge1");
        Assert.Equal((0, 10, 10), (Profile.UserItemNum(ItemType.洗炼石), piece.resetNum, Profile.ResetEntryCount.Value));
        Assert.Equal([true, false, true], piece.effect.Zip(entries, ReferenceEquals));
    }

    [Fact]
    public void Pieces_are_worn_swapped_taken_off_and_locked_from_the_bag() {
        var (high, low) = (Gear.Give(401), Gear.Give(1));
        OpenInBag(1);
        screen.Tap(Detail + "right");
        Assert.True(low.isEquip);
        TapCell("UserPackagePanel", 0);
        screen.Tap(Detail + "right");
        screen.Wait(0.3f);
        Assert.False(screen.CanTap("EquipPackage/cells/EquipPackageItem") || screen.IsShown("EquipPackage/wear"));
        TapCell("EquipPackage", 1);
        // Its class is above the account's.
        Assert.False(screen.IsShown("EquipPackage/cells/EquipPackageItem[1]/picked"));
        screen.Tap("EquipPackage/wear");
        Assert.Equal((true, false), (high.isEquip, low.isEquip));
        TapCell("UserPackagePanel", 0);
        screen.Tap(Detail + "left");
        TapCell("UserPackagePanel", 0);
        screen.Tap(Detail + "lockButton");
        Assert.Equal((false, true, null), (high.isEquip, high.isLock, Screen.Top));
        screen.Tap("UserPackagePanel/close");
        screen.Until(() => !screen.IsShown("UserPackagePanel"));
    }

    [Fact]
    public void The_bag_scrolls_by_drag_and_wheel_and_lists_only_materials_that_are_held() {
        Gear.GiveAssortment(100);
        Profile.AddUserItem(ItemType.洗炼石, 2);
        Profile.AddUserItem(ItemType.勋章, 0);
        screen.OpenBag();
        screen.Wait(0.3f);
        var list = screen.Find("UserPackagePanel/gear/list").Get<ScrollView>()!;
        screen.Drag(new(360, 150), new(360, 500));
        screen.Wait(2);
        float dragged = list.VerticalPosition;
        Input.TellWheel(1);
        screen.Wait(1);
        Assert.True(dragged < 0.85f && list.VerticalPosition > dragged && Screen.Top is null);

        screen.Tap("UserPackagePanel/materialTab");
        Assert.False(screen.IsShown("UserPackagePanel/UserItem[1]"));
        Profile.AddUserItem(ItemType.勋章, 1);
        screen.Until(() => screen.IsShown("UserPackagePanel/UserItem[1]"));
        Profile.AddUserItem(ItemType.勋章, -1);
        screen.Frames(2);
        Assert.False(screen.IsShown("UserPackagePanel/UserItem[1]"));
        Profile.AddUserItem(ItemType.洗炼石, 3);
        screen.Tap("UserPackagePanel/UserItem");
        Assert.Equal("5", screen.Until<UserItemPanel>().numTxt.Value);
    }

    [Fact]
    public void A_merge_takes_three_different_pieces_and_fills_up_with_the_lowest_levels() {
        // Far above the account's class.
        var (kept, high, low, lowest) = (Gear.Give(411, level: 7), Gear.Give(411, level: 9), Gear.Give(411, level: 5), Gear.Give(411));
        Gear.Give(311);
        Gear.GiveMany(42, 3);
        screen.OpenMerge();
        var page = Node.FirstInScene<EquipCompound>()!;
        Assert.Equal("rrrrc---", Cells());
        Pick(0);
        Assert.Equal("xrrr----", Cells());
        Pick(1);
        screen.Tap("EquipCompound/piece0");
        Assert.Equal("rrrrc---", Cells());
        // The middle piece is kept, so a better one beside it is asked about.
        Pick(2);
        screen.Tap("EquipCompound/fill");
        screen.Tap("EquipCompound/merge");
        screen.Tap("AlertPanel/no");
        screen.Tap("EquipCompound/piece0");
        Pick(0);
        screen.Tap("EquipCompound/fill");
        Assert.Equal([kept, lowest, low], page.selectEquipDatas);

        screen.Tap("EquipCompound/merge");
        screen.Wait(1);
        Assert.False(screen.IsShown("EquipCompound/close") || screen.CanTap("EquipCompound/cells/EquipPackageItem"));
        screen.Until<CommonItemPanel>().Close();
        Assert.Equal((421, 7), (screen.Until<EquipItemDetailPanel>().data!.Id, Pieces[^1].lv));
        Assert.Equal((6, high, 1), (Pieces.Count, Pieces[0], Profile.CompoundNumber.Value[3]));
        screen.Tap(Detail + "right");
        screen.Tap("EquipCompound/close");

        void Pick(int index) {
            TapCell("EquipCompound", index);
            screen.Tap(Detail + "right");
        }

        // x picked, - greyed, r with a red point, c plain.
        string Cells() => string.Concat(page.equipPackageItems.Select(static cell => cell switch {
            { selectGO.Active: true } => 'x',
            { grayGO.Active: true } => '-',
            { redPoint.Active: true } => 'r',
            _ => 'c',
        }));
    }

    [Fact]
    public void Quick_merge_keeps_the_worn_piece_and_merges_only_ticked_rows() {
        Gear.Give(21, level: 20);
        Gear.GiveMany(21, 3);
        Gear.Give(21, worn: true);
        Gear.GiveMany(2, 7);
        Gear.GiveMany(3, 3);
        screen.OpenMerge();
        screen.Tap("EquipCompound/quick");
        screen.Tap("QuickCompound/tick[3]");
        screen.Tap("QuickCompound/confirm");
        // The piece of level 20 goes into the worn one of level 1, so the player is asked.
        screen.Tap("AlertPanel/yes");
        var paid = Manager.GetUpgradeRestitutionInfo(20);
        Assert.Equal([(2, 1, (int)(paid.items * 0.9)), (3, 1, (int)(paid.golds * 0.8))], Triples(screen.Until<CommonItemPanel>().boxUnits));
        Relaunch();
        Assert.Equal([21, 21, 2, 3, 3, 3, 31, 12, 12], Pieces.Select(static piece => piece.Id));
        Assert.Equal((31, 1), (Manager.GetWorn(EquipPart.攻击部位1)!.Id, Manager.GetWorn(EquipPart.攻击部位1)!.lv));

        Gear.GiveMany(4, 45 * 3);
        screen.OpenMerge();
        screen.Tap("EquipCompound/quick");
        Assert.Equal(40, Node.FirstInScene<QuickCompound>()!.quickCompoundItems.Count);
    }

    [Fact]
    public void Dismantling_takes_the_picked_pieces_and_never_lists_locked_ones() {
        var (locked, spared) = (Gear.Give(41), Gear.Give(2));
        Manager.EquipLock(locked, isLock: true);
        Gear.Give(23, worn: true);
        screen.OpenDismantle();
        Assert.Equal(2, EquipResolve.instance!.equipPackageItems.Count);
        TapCell("EquipResolve", 1);
        TapCell("EquipResolve", 1);
        Assert.False(screen.IsShown("EquipResolve/dismantle"));
        TapCell("EquipResolve", 0);
        // The piece is worn, so the player is asked.
        screen.Tap("EquipResolve/dismantle");
        screen.Tap("AlertPanel/no");
        Assert.Equal(3, Pieces.Count());
        screen.Tap("EquipResolve/dismantle");
        screen.Tap("AlertPanel/yes");
        Assert.False(screen.IsShown("EquipResolve/close"));
        var refund = screen.Until<CommonItemPanel>().boxUnits;
        Assert.Equal([(2, 9, Profile.UserItemNum(ItemType.项链强化劵)), (3, 1, (int)Profile.CoinValue)], Triples(refund));
        Assert.Equal([locked, spared], Pieces);
        Assert.Equal(new int[6], Manager.equipPartItems.Value);
    }

    [Fact]
    public void The_sixth_piece_over_the_cauldron_replaces_the_first_one_only() {
        Gear.GiveMany(1, 6);
        screen.OpenDismantle();
        for (int cell = 0; cell < 5; cell++) TapCell("EquipResolve", cell);
        var before = Shown();
        TapCell("EquipResolve", 5);
        Assert.Equal(before[1..], Shown()[1..]);
        Assert.DoesNotContain(Shown()[0], before);

        static List<EquipData?> Shown() => EquipResolve.instance!.pickIcons.ConvertAll(static icon => icon.data);
    }

    [Fact]
    public void A_break_through_refunds_at_once_and_the_last_one_closes_the_panel() {
        var piece = Gear.Give(141, worn: true);
        piece.BreakNum = Manager.GetMaxBreakNum() - 1;
        var price = Manager.GetBrekInfo(piece.breakNum)!;
        Gear.Give(141, level: 10);
        Gear.GiveMany(141, 3);
        Gear.Give(41);
        Profile.AddCoin(price.golds - 1);
        Assert.True(OpenInBag().breakRedPointGO.Active);
        screen.Tap(Detail + "break");
        var panel = screen.Until<EquipBreak>();
        Assert.Equal(4, panel.equipPackageItems.Count);
        for (int cell = 0; cell < 3; cell++) TapCell("EquipBreak", cell);
        Assert.False(screen.CanTap("EquipBreak/cells/EquipPackageItem[3]"));
        screen.Tap("EquipBreak/material1");
        Assert.False(screen.IsShown("EquipBreak/confirm"));
        TapCell("EquipBreak", 3);
        TapAndLeaveShop("EquipBreak/confirm");
        Assert.Equal(6, Pieces.Count);

        Profile.AddCoin(1);
        // One of the picked pieces was upgraded, so the player is asked.
        screen.Tap("EquipBreak/confirm");
        screen.Tap("AlertPanel/no");
        Assert.Equal(6, Pieces.Count);
        screen.Tap("EquipBreak/confirm");
        screen.Tap("AlertPanel/yes");
        Assert.Equal((3, 100, (int)(Manager.GetUpgradeRestitutionInfo(10).golds * 0.8)), (Pieces.Count, Manager.GetEquipMaxLv(piece), Profile.CoinValue));
        screen.Until<CommonItemPanel>().Close();
        screen.Tap(Detail + "right");
        Assert.Null(Screen.Top);
    }

    [Fact]
    public void A_promotion_costs_exactly_its_price_and_carries_everything_over() {
        var old = Gear.Give(341, level: 17, worn: true);
        (old.breakNum, old.resetNum, old.isLock) = (3, 5, true);
        Profile.AddDiamond(4 * PromotionPrice.Parse(GameManager.instance.GetLevelUpEquipPrice()).Promotion - 1);
        var panel = Ui.Push<LevelClassPanel>(UIPanelType.LevelClassPanel)!;
        panel.Init();
        TapCell("LevelClassPanel", 0);
        Promote("yes");
        Profile.AddDiamond(1);
        Promote("no");
        Assert.Equal([old], Pieces);
        Promote("yes");
        screen.Wait(0.3f);
        Assert.False(screen.CanTap("LevelClassPanel/promote"));
        var promoted = Assert.Single(Pieces);
        Assert.Same(promoted, screen.Until<EquipItemDetailPanel>().data);
        Assert.Equal((441, 17, 3, 5, false, true), (promoted.Id, promoted.lv, promoted.breakNum, promoted.resetNum, promoted.isLock, promoted.isEquip));
        Assert.Equal(old.effect, promoted.effect);
        Assert.Equal(5, EquipManager.instance.equipPartLevel.Value[0]);
        Assert.Equal((0, 0), (Profile.DiamondValue, panel.equipPackageItems.Count));

        void Promote(string answer) {
            screen.Tap("LevelClassPanel/promote");
            screen.Tap("AlertPanel/" + answer);
        }
    }
}
