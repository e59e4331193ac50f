namespace Lanternwood.Game.Tests;

/// <summary>Tables of rows, and the saved records that belong to them.</summary>
public sealed class RecordTests : GameWorld {
    public class Row : StaticInfo {
        public string name = "unnamed";
        public float share;
        public int[] drops = [];
        [NonSerialized] public string Seen = "";

        public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
            Seen += progressInfo.IsFinished ? "." : progressInfo.TableKey + " ";
            if (progressInfo.IsFinished) share /= 1000;
            return progressInfo.TableKey == "drops" && progressInfo.TableValue == "mine";
        }
    }

    /// <summary>Some rows want their number as a field of their own.</summary>
    public sealed class NumberedRow : Row {
        public new int id;
    }

    [SavedAs("test hero")]
    public class Hero : DynamicInfo<Row> {
        public int level;
        public List<string> gifts = [];
        public override bool Init() {
            level = 1;
            return true;
        }
    }

    private const string Rows = """
        {"7":{"id":7,"name":"seven","share":250,"drops":"1|2","death":"x"},
         "3":{"id":3,"name":null,"drops":"mine"},
         "5":"no row"}
        """;

    public RecordTests() => Table(Rows);

    private void Table(string text, bool asStrId = false) {
        Content("table/heroes.json", text);
        StaticGroup<Row>.ReloadFromLocalJsonFile("table/heroes", asStrId);
    }

    private static MultiDynamicGroup<Hero> Many => MultiDynamicGroup<Hero>.Instance;
    private static SingleDynamicGroup<Hero> Single => SingleDynamicGroup<Hero>.Instance;

    [Fact]
    public void A_table_fills_rows_by_the_names_of_its_columns() {
        Assert.Equal([7, 3, 5], StaticGroup<Row>.Infos.Keys);
        var seven = StaticGroup<Row>.GetStaticInfoById(7)!;
        Assert.Equal((7, "seven", 0.25f), (seven.Id, seven.name, seven.share));
        Assert.Equal([1, 2], seven.drops);
        Assert.Equal("name share drops id death .", seven.Seen);
        var three = StaticGroup<Row>.GetStaticInfoById(3)!;
        Assert.Equal(("unnamed", 0), (three.name, three.drops.Length));
        Assert.Null(StaticGroup<Row>.GetStaticInfoById(4));
        Assert.Null(StaticGroup<Row>.GetStaticInfoById("7"));

        var numbered = DataCoder.GetIntDictFromAssetsResourcesJson<NumberedRow>("table/heroes", p => ((Row)p.ObjectInstance!).OnFieldLoadProgress(p))![7];
        Assert.Equal((7, 7, "seven"), (numbered.id, numbered.Id, numbered.name));

        Table("""{"a":{"id":"a"}}""", true);
        Assert.Equal("a", StaticGroup<Row>.GetStaticInfoById("a")!.IdStr);
        Assert.Equal(3, StaticGroup<Row>.Infos.Count);
    }

    [Fact]
    public void A_bad_table_is_named() {
        ExpectErrors("heroes.json", "Can not convert");
        Table("{\n\"7\":{\"id\":7");
        Assert.StartsWith("table/heroes.json:2: ", Lines[^1]);
        Assert.Equal(3, StaticGroup<Row>.Infos.Count);
        // What stands before a wrong row is there.
        Table("{\"7\":{\"id\":7},\n\"8\":{\"id\":8,\"share\":\"much\"},\n\"9\":{\"id\":9}}");
        Assert.StartsWith("table/heroes.json:2: ", Lines[^1]);
        Assert.Equal([7, 8], StaticGroup<Row>.Infos.Keys);
        Table("""{"7":{"id":7},"07":{"id":7}}""");
        Assert.StartsWith("table/heroes.json:1: ", Lines[^1]);
    }

    [Fact]
    public void One_record_for_each_row() {
        Single.Reload<Row>();
        Assert.Equal((1, "seven"), (Single.GetInfoById(7)!.level, Single.GetInfoById(7)!.StaticInfo.name));
        Single.GetInfoById(7)!.level = 4;
        Single.GetInfoById(7)!.gifts.Add("a");
        Single.SaveInfo(7);
        Restart();
        Table(Rows);
        Single.Reload<Row>();
        Assert.Equal((4, 1), (Single.GetInfoById(7)!.level, Single.GetInfoById(3)!.level));
        Assert.Equal("""{"__intId":7,"__stringId":"","uuid":0,"level":4,"gifts":["a"]}""", DataCoder.LoadValue<string>($"-SD{Single.saveKeyWord}-7"));

        Table("""{"a":{"id":"a"}}""", true);
        Single.Reload<Row>();
        Assert.Empty(Single.Infos);
        Assert.Equal("a", Single.GetInfoById("a")!.IdStr);
    }

    [Fact]
    public void Any_number_of_records_under_their_own_numbers() {
        ExpectErrors("Can not create", "is damaged");
        Many.Reload<Row>();
        int[] uuids = Many.AddDefaultInfo(7, 2);
        var third = (Hero)Many.GetInfoByUuid(uuids[0])!.Clone();
        third.level = 9;
        Assert.Equal(0, Many.AddInfo(Many.GetInfoByUuid(uuids[0])!));
        Assert.Equal(uuids[1] + 1, Many.AddInfo(third));
        Assert.True(Many.RemoveInfo(uuids[0]));
        Assert.False(Many.RemoveInfo(uuids[0]));
        int newest = Many.AddDefaultInfo(7)[0];
        Assert.Equal([uuids[1], third.uuid, newest], Many.Infos.Keys);
        Many.RemoveInfo(newest);

        // A lost counter must not make new records take the place of old ones.
        DataCoder.RemoveKey("D-GI");
        Restart();
        Table(Rows);
        Many.Reload<Row>();
        Assert.Equal([uuids[1], third.uuid], Many.Infos.Keys);
        Assert.Equal([1, 9], Many.GetInfosById(7).Select(h => h.level));
        Assert.Empty(Many.GetInfosById("7"));
        Assert.Equal(third.uuid + 1, Many.AddDefaultInfo(3)[0]);

        // A row that left the table takes its records out of play, not out of the store.
        Table("""{"3":{"id":3}}""");
        Many.Reload<Row>();
        Assert.Equal(3, Assert.Single(Many.Infos.Values).Id);
        Many.SaveIndexes();
        Table(Rows);
        string damaged = $"-MD{Many.saveKeyWord}-{uuids[1]}";
        DataCoder.SaveValue(damaged, "{");
        Many.Reload<Row>();
        Assert.Equal(2, Many.Infos.Count);
        Assert.Contains($"the saved Hero {uuids[1]} is damaged", Lines);
        DataCoder.RemoveKey(damaged);
        Many.ClearInfos();
        Assert.Empty(Many.LoadIndexes());
        Assert.DoesNotContain(DataCoder.GetAllKeys(), k => k.StartsWith($"-MD{Many.saveKeyWord}-"));
    }

    [Theory]
    [InlineData(new byte[0])]
    [InlineData(new byte[] { 8, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8 })]
    [InlineData(new byte[] { 8, 0, 0, 0, 1 })]
    [InlineData(null)]
    public void A_lost_or_damaged_list_of_records_costs_none_of_them(byte[]? damaged) {
        ExpectErrors("is missing or damaged", "the list of the saved Hero is damaged");
        Many.Reload<Row>();
        int[] uuids = Many.AddDefaultInfo(7, 2);
        string list = InStore(DataCoder.EncodeKey("-MD" + Many.saveKeyWord));
        Restart(() => {
            if (damaged is null) File.Delete(list);
            else File.WriteAllBytes(list, damaged);
        });
        Table(Rows);
        Many.Reload<Row>();
        Assert.Equal(uuids, Many.Infos.Keys);
        Assert.Equal(uuids[1] + 1, Many.AddDefaultInfo(3)[0]);
    }

    // Saves on players' disks lie under these words: this must hold for ever.
    [Fact]
    public void The_words_in_save_keys_stay_the_same() {
        Assert.Equal(["371857150", "1099313834"], new[] { "", "abc" }.Select(DynamicGroup.WordOf));
        Assert.Equal(("1733237815", "791527178"), (Single.saveKeyWord, Many.saveKeyWord));
    }
}
