using System.Text.Json.Nodes;
using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ActivityTests : LiveOpsWorld {
    public ActivityTests() => screen.Until(static () => ActivityManager.activtyFullDataList is not null);

    private static JsonObject Pack(string id, string targeting = "", string item = "40000", string itemName = "") => new() {
        ["activityid"] = id,
        ["title"] = id,
        ["price"] = "1.99",
        ["starttime"] = 0,
        ["endtime"] = 4_000_000_000,
        ["gameitems"] = new JsonArray(new JsonObject { ["itemname"] = itemName, ["iteminfo"] = item, ["num"] = 1 }),
        ["extradata"] = "{" + targeting.Replace('\'', '"') + "}",
    };

    private static string Offered(params JsonObject[] packs) {
        ActivityManager.SetNubiroActivityData(new JsonArray([.. packs.Select(static pack => pack.DeepClone())]));
        ActivityManager.RefreshByLocal();
        return string.Join(' ', ActivityManager.ActivityAvailableDataList!.Select(static pack => pack.activityid));
    }

    [Fact]
    public void Targeting_keeps_a_pack_from_those_it_is_not_meant_for() {
        EquipManager.instance.equipPartLevel.Value[0] = 3;
        EquipManager.instance.equipPartQuality.Value[0] = 3;
        Profile.AddCoin(50);
        string[] fitting = [
            "", "'PlayerLevel':'1|1'", "'CoinsNumber':'50'", "'DiamondsNumber':'-1|0'", "'PaidPlayers':'0|0.5'", "'Alibaba':'1','Elsa':'0'", "'ThorWepon':'0'",
            "'Level':'3|3;-1|-1'", "'Quality':'3|5'", "'PlayDay':'1|1','StartDay':'1|1'", "'ReturnPack':'0|9'",
        ];
        string[] unfitting = [
            "'PlayerLevel':'2|9'", "'CoinsNumber':'0|49'", "'DiamondsNumber':'1'", "'PaidPlayers':'0.5|-1'", "'Alibaba':'0'", "'AliceWepon':'1'", "'Level':'4|9'",
            "'Quality':'-1|-1;-1|5'", "'PlayDay':'2|9'", "'StartDay':'2|9'", "'ReturnPack':'3|9'", "'Tableversion':'2'", "'Substitute':'1'",
        ];
        Assert.All(fitting, static rule => Assert.Equal("a", Offered(Pack("a", rule))));
        Assert.All(unfitting, static rule => Assert.Equal("", Offered(Pack("a", rule))));
        Assert.Equal("", Offered(Pack("a", item: "70112", itemName: "阿里巴巴")));
    }

    [Fact]
    public void A_wrong_pack_is_named_and_costs_only_itself() {
        ExpectErrors("bad:", "baditems.count = 0");
        foreach (var (pack, reason, offered) in (IEnumerable<(JsonObject, string, string)>)[
            (Pack("bad", "'Tableversion':1"), ":Cant Parse to int", "good"),
            (Pack("bad", "'SortPriority':1"), ":Cant Parse to int", "bad good"),
            (Pack("bad", "'CoinsNumber':'1|2|3'"), ":CoinsNumber count error", "good"),
            (Pack("bad", "'PlayerLevel':'x|9'"), ":Cant Parse x|9 To int", "good"),
            (Pack("bad", "'PlayDay':'x|9'"), ":Cant Parse x|9 To int", "bad good"),
            (Pack("bad", "'Level':'-1|-1|3'"), ":-1|-1|3count error", "bad good"),
            (Pack("bad", "'Quality':'-1|-1|3'"), ":-1|-1|3count error", "good"),
            (Pack("bad", item: "9"), ":无法找到道具9", "good"),
        ]) {
            Lines.Clear();
            Assert.Equal(offered, Offered(pack, Pack("good")));
            Assert.Contains("bad" + reason, Lines);
        }
    }

    [Fact]
    public void Eleven_packs_at_most_by_priority_and_then_by_id_as_text() =>
        Assert.Equal("z 1 10 11 12 13 2 3 4 5 6", Offered([.. Enumerable.Range(1, 13).Select(static id => Pack($"{id}")), Pack("z", "'SortPriority':'1'")]));

    [Theory]
    [InlineData(11, 13, "a")]
    [InlineData(13, 20, "")]
    [InlineData(6, 11, "")]
    public void The_servers_clock_times_are_the_devices(int fromHour, int toHour, string offered) {
        var pack = Pack("a");
        pack["starttime"] = new DateTimeOffset(Noon.Date.AddHours(fromHour), TimeSpan.FromHours(8)).ToUnixTimeSeconds();
        pack["endtime"] = new DateTimeOffset(Noon.Date.AddHours(toHour), TimeSpan.FromHours(8)).ToUnixTimeSeconds();
        Assert.Equal(offered, Offered(pack));
    }

    [Fact]
    public void A_built_in_pack_is_seen_bought_and_then_gone() {
        Profile.AccountInfo.Value.accountLv = 21;
        // It is there with the menu: later, it would push the buttons below it aside.
        screen.ReloadMenu();
        Assert.True(screen.IsShown("Chapters/offers/红点_red"));
        screen.Tap("Chapters/offers");
        screen.Tap("activity/item");
        screen.Until<SkillPropDesPanel>();
        screen.Tap("SkillPropDesPanel/mask");
        screen.Tap("pagePoint[2]");
        screen.Tap("pagePoint[1]");
        screen.Wait(0.3f);
        PressTwice("activity[1]/buy");
        Checkout();
        Assert.Equal(["9|113|1", "5|1004|1"], TakeBox());
        Assert.Equal((false, 1), (screen.IsShown("Chapters/offers/红点_red"), TaskAndAchiveManager.BuyPackCount));

        screen.Tap("Chapters/offers");
        screen.Tap("activity/buy");
        Checkout();
        Assert.Equal(["smith-class-3-2030-03-04"], ActivityManager.ActivityAvailableDataList!.Select(static pack => pack.activityid));
    }
}
