using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class BoxTests : ProfileWorld {
    private static ICollection<EquipData> Pieces => MultiDynamicGroup<EquipData>.Instance.Infos.Values;

    [Fact]
    public void Everything_is_granted_and_saved_before_the_first_card_and_bad_units_cost_nothing_else() {
        Relaunch();
        ExpectErrors("1|9999|1", "2|11|1", "7|0|1");
        BoxOpenPanel.Open([
            new(BoxUnitType.Coin, 0, 100), new(BoxUnitType.Equip, 9999, 1), new(BoxUnitType.EquipCode, 214, 2), new(BoxUnitType.Prop, 1003, 1),
            new(BoxUnitType.Material, MaterialId.Medal, 1), new((BoxUnitType)7, 0, 1), new(BoxUnitType.Material, MaterialId.Energy, 5),
            new(BoxUnitType.Material, 4, 3), new(BoxUnitType.Material, MaterialId.Ticket, 2), new(BoxUnitType.Special, (int)SpecialGrant.Bobby, 1),
            new(BoxUnitType.Special, (int)SpecialGrant.RemoveAds, 1),
        ], BoxType.勇者宝箱);

        Relaunch();
        Assert.Equal((100L, 3, 2, 0), (Profile.CoinValue, Profile.UserItemNum(ItemType.鞋子强化劵), Profile.UserItemNum(ItemType.无尽门票), Profile.UserItemNum(ItemType.勋章)));
        Assert.Equal([(214, 1), (214, 1)], Pieces.Select(piece => (piece.Id, piece.effect.Count)));
        Assert.Equal(25, EnergyManager.GetClock(UserDataManager.EnergyClockName)!.NowEnergy);
        Assert.True(Profile.HaveExclusiveProp(PlayerRole.LittleRedRidingHood) && DataCoder.LoadValue<bool>("小红帽角色礼包"));
        Assert.True(Profile.HaveRole(PlayerRole.Bobby) && AdsManager.IsNoAds() && DataCoder.LoadValue<bool>("TimeRemoveADGift"));
    }

    [Fact]
    public void Each_press_shows_one_card_then_all_and_the_panel_serves_again() {
        Relaunch();
        for (int round = 1; round <= 2; round++) {
            List<BoxUnit> units = [new(BoxUnitType.Equip, 21, 2), new(BoxUnitType.Diamond, 0, 7)];
            BoxOpenPanel.Open(units, BoxType.免费宝箱);
            var panel = screen.Until<BoxOpenPanel>();
            Assert.Equal((21, Pieces.Last().uuid, "1"), (units[0].id, panel.cloneBoxUnits[0].id, screen.Read("boxNum")));
            Assert.False(screen.CanTap("BoxOpenPanel/open"));
            screen.Tap("BoxOpenPanel/open");
            screen.Until(() => panel.openFinish);
            Assert.Equal(("Diamonds", "x 7", "0"), (screen.Read("rewardName"), screen.Read("rewardNum"), panel.boxNum.Value));
            screen.Tap("BoxOpenPanel/open");
            Assert.False(screen.CanTap("BoxOpenPanel/open"));
            screen.Until(() => screen.IsShown("BoxRewardItem/icon"));
            var firstCard = screen.Find("BoxRewardItem");
            var place = firstCard.LocalPosition;
            screen.Until(() => panel.isFinish);
            Assert.Equal(place, firstCard.LocalPosition);
            Assert.Equal(["X2", "X7"], panel.itemListParent.GetAllBelow<BoxRewardItem>().Select(card => card.num.Value));
            screen.Tap("BoxOpenPanel/open");
            Assert.Null(Screen.Top);
            Assert.Equal((7L * round, 2 * round), (Profile.DiamondValue, Pieces.Count));
        }
    }

    [Fact]
    public void One_long_press_shows_all_cards_and_the_summary_and_the_next_press_closes_the_box() {
        Relaunch();
        BoxOpenPanel.Open([new(BoxUnitType.Coin, 0, 100), new(BoxUnitType.Diamond, 0, 7), new(BoxUnitType.Material, 1, 1)], BoxType.免费宝箱);
        var panel = screen.Until<BoxOpenPanel>();
        var place = panel.openBtn.Node.Position.AsVector2();
        screen.TapAt(place, holdSeconds: 1);
        screen.Wait(3);
        Assert.Equal((false, panel), (panel.isFinish, Screen.Top));
        screen.TapAt(place, holdSeconds: 6);
        Assert.Equal((true, panel), (panel.isFinish, Screen.Top));
        screen.Tap("BoxOpenPanel/open");
        Assert.Null(Screen.Top);
    }

    [Fact]
    public void Equal_things_have_a_card_each() {
        Relaunch();
        BoxUnit scroll = new(BoxUnitType.Material, 1, 1);
        BoxOpenPanel.Open([scroll, scroll, new(BoxUnitType.Material, 2, 1), scroll], BoxType.勇者宝箱);
        Assert.Equal(("3", 3), (screen.Read("boxNum"), Profile.UserItemNum(ItemType.武器强化劵)));
    }

    [Fact]
    public void Items_received_replaces_its_cards_and_grants_nothing() {
        Open("ItemsReceived");
        screen.Tap("CommonItemPanel/ok");
        CommonItemPanel.Open([new(BoxUnitType.Diamond, 0, 3), new(BoxUnitType.Coin, 0, 9)]);
        Assert.Equal(["X3", "X9"], screen.Find("CommonItemPanel/cards").GetAllBelow<BoxRewardItem>().Select(card => card.num.Value));
        Assert.Equal(0, Profile.CoinValue);
    }
}
