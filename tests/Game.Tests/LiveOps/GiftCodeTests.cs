using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class GiftCodeTests : LiveOpsWorld {
    private readonly AutoSaveHashSet<string> used = new("used codes", []);

    private string Redeem(string code) {
        Ui.PopAllPanel();
        MainUI.instance!.SelectBottomBtn(MenuPage.Settings);
        screen.Tap("Settings/giftCode");
        screen.Tap("RedemptionPanel/code");
        screen.Type(code);
        this.SendEvent("ClearTip");
        PressTwice("RedemptionPanel/redeem");
        screen.Until(() => screen.IsShown("TipTxt"));
        return Tip;
    }

    private string? Take(GiftOrder? order) => order?.Take(used) is { } units ? string.Join(' ', units) : null;

    [Fact]
    public void The_built_in_code_works_once() {
        Assert.Equal("UI_飘分_兑换提示_2".ToText(), Redeem(""));
        Assert.Equal("UI_飘分_兑换提示_1".ToText(), Redeem("NO SUCH CODE"));
        Assert.Equal("UI_飘分_兑换提示_1".ToText(), Redeem("plant ravel quiets"));
        Assert.Equal("UI_飘分_兑换提示_3".ToText(), Redeem("LANTERN"));
        Assert.Equal(["4|0|100", "3|0|2000"], TakeBox());
        Assert.Null(Screen.Top);
        Enter(Stage.Menu);
        Assert.Equal("UI_飘分_兑换提示_4".ToText(), Redeem("LANTERN"));
        Assert.Equal(((2000, 100), false), (Purse, GameManager.instance.noSDK));
    }

    [Fact]
    public void Wrong_entries_are_left_out_and_a_once_only_gift_comes_once() {
        ExpectErrors("names nothing that can be granted");
        var gift = DataCoder.GetJsonFromString("""{"name": "G", "once-only": true, "item": ["3|0|500", "B|2|0", "3|0|5|5", "x|y|z", "B|9|0", "4|0|-5", "2|99|1"]}""");
        Assert.Matches(@"^3\|0\|500 1\|\d+\|1$", Take(ItemOrder.Of("first", gift)));
        Assert.Null(Take(ItemOrder.Of("second", gift)));
        Assert.Null(ItemOrder.Of("third", DataCoder.GetJsonFromString("""{"item": ["x|y|z"]}""")));
        Assert.Equal(["first", "G", "second"], used.Value);
    }

    [Fact]
    public void A_code_for_a_pack_grants_what_the_shop_would() {
        ExpectErrors("unknown pack 'Moon Pack'");
        int code = 0;
        foreach (var (pack, first, second) in (IEnumerable<(string, string?, string?)>)[
            ("Alice Pack", "5|1001|1", null), ("Time Pack 6-3", "5|1004|1", null), ("Daily Pack 5", "2|8|50", "2|8|50"), ("One Dollar 5", null, null),
            ("Diamond-3", "4|0|2400", "4|0|1200"), ("VIP Pack 3", "", ""), ("Moon Pack", null, null),
        ]) Assert.Equal((pack, first, second), (pack, Take(PackOrder.Of($"{code++}", pack)), Take(PackOrder.Of($"{code++}", pack))));
        Assert.Equal((true, 60, 8), (Profile.HaveRole(PlayerRole.Elsa), MonthCardVIPManager.instance.MonthCardRemainingDay(), used.Value.Count));
    }

    [Fact]
    public void The_second_client_grants_each_pack_that_can_still_be_had() {
        var granted = GiftCodeManager.GrantPacks("first", ["Alice Pack", "", "Alice Pack", "Daily Pack 5"]);
        Assert.Equal(["Alice Pack", "Daily Pack 5"], granted!.Select(static order => order.PackId));
        Assert.Equal(["5|1001|1", "2|8|50"], TakeBox());
        Assert.True(PackStore.HasPaid);
        Assert.Null(GiftCodeManager.GrantPacks("second", ["Alice Pack"]));
    }

    [Fact]
    public void The_second_client_keeps_its_own_list_and_leaves_items_to_its_caller() {
        Assert.Equal(GiftCodeResult.TooShort, Send("LAMP").resultCode);
        Assert.Equal([(4, 100), (3, 2000)], Send("LANTERN").giftItems!.Select(static item => (item.Type, item.Number)));
        Assert.Equal(GiftCodeResult.UsedBefore, Send("LANTERN").resultCode);
        Assert.Equal((true, (0, 0)), (GiftCodeManager.IsGiftCodeNameUsed("Welcome"), Purse));

        GiftCodeResult Send(string code) {
            GiftCodeResult? answer = null;
            GiftCodeManager.SendGiftCode(code, result => answer = result);
            screen.Until(() => answer is not null);
            return answer!;
        }
    }
}
