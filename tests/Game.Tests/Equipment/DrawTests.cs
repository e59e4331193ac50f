namespace Lanternwood.Game.Tests;

public sealed class DrawTests : EquipmentWorld {
    private static int Quality(BoxUnit unit) => unit.id % 100 / 10 + 1;

    [Fact]
    public void Each_box_keeps_its_promise_at_the_first_opening() {
        SetAccountLevel(25);
        string table = Table();
        Assert.Equal(1, Assert.Single(Manager.GetBox(1, isAd: true)).id % 100);
        Assert.Equal(2, Quality(Assert.Single(Manager.GetBox(2, isAd: false))));
        Assert.Equal(4, Quality(Assert.Single(Manager.GetBox(3, isAd: true))));
        Assert.Contains(Manager.GetBox(4, isAd: false), static unit => unit.id is > 40 and < 47);
        Assert.All(Enumerable.Range(1, 4), static box => Assert.True(DataCoder.LoadValue<bool>("OpenBox" + box)));

        var later = Enumerable.Range(0, 300).Select(static _ => Manager.GetBox(4, isAd: false)).ToList();
        Assert.All(later, static ten => Assert.True(ten.Count == 10 && ten.Exists(static unit => Quality(unit) == 4)));
        Assert.InRange(later.Count(static ten => ten.Exists(static unit => Quality(unit) == 5)), 1, 30);
        var byClass = later.SelectMany(static ten => ten).CountBy(static unit => unit.id / 100).ToDictionary();
        Assert.Equal([0, 1, 2], byClass.Keys.Order());
        foreach (var (step, weight) in ((int[])[70, 40, 10]).Index()) Assert.Equal(weight / 120.0, byClass[step] / 3000.0, 0.03);
        Assert.Equal(table, Table());

        static string Table() => string.Join(' ', StaticGroup<BoxInfo>.Infos.Values.SelectMany(static box => Triples([.. box.weightInfo, .. box.diamondInfo])));
    }

    [Fact]
    public void A_box_skips_a_unit_without_a_row_and_keeps_a_promise_it_cannot_fulfil() {
        ExpectErrors("equipment 77");
        StaticGroup<BoxInfo>.Infos[3].weightInfo = [new(BoxUnitType.Equip, 77, 1) { weight = 1000 }, new(BoxUnitType.Coin, 1, 50) { weight = 1 }];
        Assert.Equal([(3, 1, 50)], Triples(Manager.GetBox(3, isAd: true)));
        Assert.False(DataCoder.HasKey("OpenBox3"));
    }

    [Fact]
    public void Server_items_expand_to_codes_and_scrolls() {
        (int Id, int Class, int[] Qualities, int Type)[] cases = [
            (123, 3, [1, 2, 3], 0), (134, 5, [4], 0), (143, 5, [1, 2, 3], 3), (235, 1, [5], 0), (246, 2, [1, 2, 3], 6), (334, 2, [4], 0),
            (341, 3, [1, 2, 3], 1), (435, 3, [5], 0), (442, 4, [1, 2, 3], 2), (534, 4, [4], 0),
        ];
        foreach (var (id, equipClass, qualities, type) in cases) {
            var units = Manager.GetSingleCloudBox(BoxUnitType.Special, id, 200);
            Assert.Equal((200, units.Count), (units.Sum(static unit => unit.num), units.DistinctBy(static unit => unit.id).Count()));
            Assert.All(units, unit => Assert.Equal((BoxUnitType.EquipCode, equipClass), (unit.type, unit.id / 100 + 1)));
            Assert.Equal(qualities, units.Select(Quality).Distinct().Order());
            Assert.Equal(type == 0 ? [1, 2, 3, 4, 5, 6] : [type], units.Select(static unit => unit.id % 10).Distinct().Order());
        }
        var scrolls = Manager.GetCloudBox([.. Enumerable.Repeat(new ItemSimpleInfo { type = 2, id = 117, num = 10 }, 30)]);
        Assert.Equal(300, scrolls.Sum(static unit => unit.num));
        Assert.Equal([1, 2, 3, 4, 9, 10], scrolls.Select(static unit => unit.id).Distinct().Order());
        Assert.Equal([(9, 126, 4)], Triples(Manager.GetSingleCloudBox(BoxUnitType.Special, 126, 4)));
        Assert.Equal(250, Manager.RandomEquipList(1000, equipClass: 0).Where(static unit => unit.id is > 10 and < 17).Sum(static unit => unit.num), 50.0);
    }

    [Fact]
    public void Drops_follow_the_chapter_and_the_mode_and_gifts_the_account() {
        var chapter = StaticGroup<ChapterTableInfo>.Infos[1];
        (chapter.hellQuality, chapter.helllv) = ([new() { quality = 4, weight = 1 }], [new() { equipLv = 30, weight = 1 }]);
        foreach (var (mode, quality, tier) in ((SchemaType, int, int)[])[(SchemaType.HellSchema, 4, 30), (SchemaType.EndlessSchema, 1, 0)]) {
            LevelManager.instance.curSchemaType = mode;
            var drop = Manager.RandomOneEquip(1);
            Assert.Equal((quality, tier), (drop.quality, drop.equipLv));
        }
        SetAccountLevel(25);
        Assert.Equal(201, Manager.GetEquip(new(1, 1, 40), isSave: true, isLimitByLv: false)!.Id);
        Assert.InRange(Manager.GetEquipID(3, boxRandom: true, limitByAccountLv: true, needWeight: false), 221, 226);
        Assert.Equal(0, Manager.GetEquipID(6, boxRandom: true, limitByAccountLv: false, needWeight: false));
    }

    [Fact]
    public void Hell_drops_all_outfits_of_the_highest_class_that_achievements_ask_for() {
        LevelManager.instance.curSchemaType = SchemaType.HellSchema;
        var drops = Enumerable.Range(0, 20_000).Select(static _ => Manager.RandomOneEquip(1)).Where(static drop => drop.equipLv == EquipInfo.TopTier).ToLookup(static drop => drop.quality);
        foreach (var (quality, achievement) in ((int, int)[])[(2, 30004), (3, 30005), (4, 30006), (5, 30007)]) {
            foreach (var drop in drops[quality].DistinctBy(static drop => drop.type)) Manager.Equip(Manager.GetEquip(drop, isSave: true, isLimitByLv: true)!, isSave: true);
            Manager.RecordWornSlots();
            Assert.Equal(1, TaskAndAchiveManager.GetAchiementResult(achievement));
        }
    }
}
