using System.Text.Json.Nodes;

namespace Lanternwood.Game.Tests;

public sealed class DataCoderTests : GameWorld {
    public enum Hero { Nobody, Alice, Bobby = 5 }

    public class Score {
        public int Chapter = 1;
        public string Name = "";
        public Hero Hero;
        public List<Score> Best = [];
        [Saved] private long seconds;
        public long Seconds { get => seconds; set => seconds = value; }
    }

    [Fact]
    public void Everything_is_there_after_a_restart() {
        DataCoder.SaveValue("int", 1);
        DataCoder.SaveValue("float", 1.5f);
        DataCoder.SaveValue("ints", new[] { 3, -1, 2 });
        DataCoder.SaveValue("hero", Hero.Bobby);
        DataCoder.SaveValue("text", "森林 \"lantern\"");
        DataCoder.SaveValue("small", (sbyte)-2);
        DataCoder.SaveValue("json", JsonNode.Parse("""{"b":1.0,"a":[null,"x"]}"""));
        DataCoder.SaveValue("score", new Score { Chapter = 7, Name = "a|b", Hero = Hero.Alice, Seconds = 1L << 40, Best = [new() { Chapter = 3 }] });
        DataCoder.SaveValue("dict", new Dictionary<Hero, int> { [Hero.Bobby] = 1, [Hero.Alice] = 2 });
        DataCoder.SaveValue<object>("held as an object", new SortedDictionary<string, Score> { ["x"] = new() { Name = "x" } });
        DataCoder.SaveHashSet("set", new HashSet<string> { "a", "b" });
        DataCoder.SaveList("empty", new List<int>());
        DataCoder.SaveValue<object?>("none", null);

        Restart();

        Assert.Equal(1, DataCoder.LoadValue<int>("int"));
        Assert.True(DataCoder.LoadValue<bool>("int"));
        Assert.Equal(1.5f, DataCoder.LoadValue<float>("float"));
        Assert.Equal([3, -1, 2], DataCoder.LoadValue<int[]>("ints")!);
        Assert.Single(DataCoder.LoadValue<long[]>("ints")!);
        Assert.Equal(Hero.Bobby, DataCoder.LoadValue<Hero>("hero"));
        Assert.Equal("森林 \"lantern\"", DataCoder.LoadValue<string>("text"));
        Assert.Equal(-2, DataCoder.LoadValue<sbyte>("small"));
        Assert.Equal("""{"b":1.0,"a":[null,"x"]}""", DataCoder.LoadValue<string>("json"));
        Assert.Equal("x", DataCoder.LoadValue<JsonNode>("json")!["a"]![1]!.GetValue<string>());
        var score = DataCoder.LoadValue<Score>("score")!;
        Assert.Equal((7, "a|b", Hero.Alice, 1L << 40, 3), (score.Chapter, score.Name, score.Hero, score.Seconds, score.Best[0].Chapter));
        Assert.Equal(new() { [Hero.Bobby] = 1, [Hero.Alice] = 2 }, DataCoder.LoadDict<Hero, int>("dict"));
        Assert.Equal("x", DataCoder.LoadSortedDict<string, Score>("held as an object")!["x"].Name);
        Assert.Equal(["a", "b"], DataCoder.LoadHashSet<string>("set")!);
        Assert.Empty(DataCoder.LoadList<int>("empty")!);
        Assert.False(DataCoder.LoadValue("none", out int none));
        Assert.True(DataCoder.HasKey("none"));
        Assert.Null(DataCoder.LoadList<int>("never saved"));
    }

    [Fact]
    public void Values_have_fixed_bytes() {
        Assert.Equal("01000000", Convert.ToHexString(DataCoder.GetValueBytes(1)));
        Assert.Equal("0000C03F", Convert.ToHexString(DataCoder.GetValueBytes(1.5f)));
        Assert.Equal("FEFF", Convert.ToHexString(DataCoder.GetValueBytes((sbyte)-2)));
        Assert.Equal("0100", Convert.ToHexString(DataCoder.GetValueBytes(new[] { true, false })));
        Assert.Equal("""{"keys":[1,2,3],"values":["c","a","b"]}""", Text(new SortedDictionary<int, string> { [3] = "b", [1] = "c", [2] = "a" }));
        Assert.Equal("""{"arrayValue":[1,2,3,4,5,6],"ySize":3}""", Text((Array2SaveBridge<int>)new[,] { { 1, 2, 3 }, { 4, 5, 6 } }));
        Assert.StartsWith("Can not get value bytes from ", Assert.Throws<ArgumentException>(() => DataCoder.SaveValue("texts", new[] { "a" })).Message);
        Assert.False(DataCoder.HasKey("texts"));

        static string Text(object value) => DataCoder.textEncoding.GetString(DataCoder.GetValueBytes(value));
    }

    // Saves on players' disks are written this way: this must hold for ever.
    [Fact]
    public void A_saved_file_looks_the_same_for_ever() {
        DataCoder.SaveToEncodeBytes("aZ_-9", [.. Enumerable.Range(0, 13).Select(i => (byte)i)]);
        DataCoder.Flush();
        string name = DataCoder.EncodeKey("aZ_-9");
        Assert.Equal("jK5-7", name);
        Assert.Equal("aZ_-9", DataCoder.DecodeKey(name));
        Assert.Equal("0D000000" + "2909E7F35D9D13EF39395233FD", Convert.ToHexString(File.ReadAllBytes(InStore(name))));
        Assert.Equal("aZ_-9", File.ReadAllText(InStore("D_CKF_")));
    }

    [Fact]
    public void Names_and_signs_are_exchanged_without_loss() {
        string all = string.Concat(Enumerable.Range('0', 'z' - '0' + 1).Select(i => (char)i));
        string names = DataCoder.EncodeKey(all);
        Assert.Equal(all, DataCoder.DecodeKey(names));
        for (int i = 0; i < all.Length; i++) {
            Assert.NotEqual(all[i], names[i]);
            // Disks that do not tell upper from lower case must still tell the keys apart.
            if (char.IsLetter(all[i])) Assert.Equal(char.ToLower(names[i]), DataCoder.EncodeKey(char.ToLower(all[i]).ToString())[0]);
            if (!":<>?\\".Contains(all[i])) Assert.DoesNotContain(names[i], ":<>?\\");
        }
        for (int position = 0; position < 61; position++)
            for (int c = 0; c < 256; c++) {
                byte encoded = DataCoder.EncodeChar((byte)c, position);
                Assert.Equal(c, DataCoder.DecodeChar(encoded, position));
                if (c is < 33 or > 126) Assert.Equal(c, encoded);
            }
    }

    [Fact]
    public void The_index_decides_which_keys_there_are() {
        ExpectErrors("D_CKF_", "the index of the saves is lost");
        DataCoder.SaveValue("a", 1);
        DataCoder.SaveValue("b", 2);
        DataCoder.ReloadInternalKeys();
        Assert.Equal(["a", "b"], DataCoder.GetAllKeys());
        Restart(() => File.Delete(InStore("D_CKF_")));
        Assert.Equal(2, DataCoder.LoadValue<int>("b"));
        Assert.False(File.Exists(InStore("D_CKF_")));

        // Cut short or scribbled over, it is mended from its backup.
        Restart(() => File.WriteAllText(InStore("D_CKF_"), "a|x"));
        Assert.Equal(["a", "b"], DataCoder.GetAllKeys());
        Assert.Contains(Lines, l => l.Contains("D_CKF_"));
        DataCoder.Flush();
        Assert.Equal("a|b", File.ReadAllText(InStore("D_CKF_")));

        DataCoder.RemoveKey("a");
        Restart(() => File.Delete(InStore("_-E-")));
        Assert.Equal(["b"], DataCoder.GetAllKeys());
        DataCoder.Flush();
        Assert.Equal("b", File.ReadAllText(InStore("_-E-")));

        Restart(() => { File.Delete(InStore("D_CKF_")); File.Delete(InStore("_-E-")); });
        Assert.Equal(0, DataCoder.LoadValue<int>("b"));
        Assert.True(File.Exists(InStore(DataCoder.EncodeKey("b"))));

        DataCoder.SaveValue("c", 3);
        DataCoder.Flush();
        DataCoder.RemoveKey("c");
        DataCoder.Flush();
        Assert.Equal([InStore(DataCoder.EncodeKey("b"))], Directory.GetFiles(InStore("")));
    }

    [Fact]
    public void Damage_costs_only_what_is_damaged() {
        ExpectErrors("damaged");
        DataCoder.SaveValue("score", new Score { Chapter = 3 });
        DataCoder.SaveList("list", new List<int> { 1 });
        DataCoder.SaveValue("bytes", new byte[] { 1, 2, 3, 4, 5, 6, 7, 8, 9, 10 });
        DataCoder.SaveValue("gone", 5);
        DataCoder.SaveValue("huge", 5);
        DataCoder.SaveValue("short", 5);
        DataCoder.SaveValue("sound", 5);
        Restart(() => {
            foreach (string key in new[] { "score", "list" }) File.WriteAllBytes(InStore(DataCoder.EncodeKey(key)), [2, 0, 0, 0, 7, 7]);
            using (var cut = File.OpenWrite(InStore(DataCoder.EncodeKey("bytes")))) cut.SetLength(10);
            File.Delete(InStore(DataCoder.EncodeKey("gone")));
            File.WriteAllBytes(InStore(DataCoder.EncodeKey("huge")), [255, 255, 255, 127, 1]);
            File.WriteAllBytes(InStore(DataCoder.EncodeKey("short")), [1, 0, 0, 0, 1, 1, 1, 1]);
        });
        var kept = new Score { Chapter = 9 };
        Assert.False(DataCoder.LoadStruct("score", kept));
        Assert.Null(DataCoder.LoadValue<Score>("score"));
        Assert.Null(DataCoder.LoadValue<JsonNode>("score"));
        Assert.Null(DataCoder.LoadList<int>("list"));
        Assert.Equal([1, 2, 3, 4, 5, 6, 0, 0, 0, 0], DataCoder.LoadValue<byte[]>("bytes")!);
        Assert.Equal([0, 0, 0, 5], new[] { "gone", "huge", "short", "sound" }.Select(DataCoder.LoadValue<int>));
        Assert.Equal(9, kept.Chapter);
        foreach (string key in new[] { "score", "list", "bytes", "gone", "huge", "short" }) Assert.Contains(Lines, l => l.Contains($"'{key}'"));
        Assert.DoesNotContain(Lines, l => l.Contains("'sound'"));
    }

    [Fact]
    public void A_record_that_has_grown_reads_old_saves() {
        DataCoder.SaveValue("score", """{"Name":"old","Best":3,"Chapter":"12","forgotten":1}""");
        var score = new Score { Hero = Hero.Alice };
        Assert.True(DataCoder.LoadStruct("score", score));
        Assert.Equal(("old", 12, Hero.Alice, 0), (score.Name, score.Chapter, score.Hero, score.Best.Count));
    }

    [Fact]
    public void Saving_can_be_switched_off() {
        DataCoder.SaveValue("a", 1);
        DataCoder.enableSave = false;
        DataCoder.SaveValue("a", 2);
        DataCoder.SaveValue("b", 2);
        Assert.Equal(1, DataCoder.LoadValue<int>("a"));
        Assert.False(DataCoder.HasKey("b"));
        DataCoder.RemoveKey("a");
        Assert.False(DataCoder.HasKey("a"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("a|b")]
    [InlineData("../a")]
    [InlineData("a*")]
    [InlineData("a.")]
    public void Keys_that_no_file_can_bear_are_refused(string key) {
        ExpectErrors("cannot be a save key");
        Assert.False(DataCoder.SaveToEncodeBytes(key, [1]));
        Assert.False(DataCoder.HasKey(key));
    }

    [Fact]
    public void The_whole_store_travels_as_one_piece() {
        ExpectErrors("cannot read");
        DataCoder.SaveValue("a", 1);
        Assert.Null(DataCoder.GetSavedDataBytes());
        DataCoder.CheckDirtyToSaveKeys();
        DataCoder.SaveValue("b", "two");
        DataCoder.Flush();
        // No copy at all is better than one with a hole.
        using (File.Open(InStore(DataCoder.EncodeKey("b")), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Null(DataCoder.GetSavedDataBytes());
        byte[] bytes = DataCoder.GetSavedDataBytes()!;
        DataCoder.SaveValue("a", 5);
        DataCoder.SaveValue("c", 6);

        Assert.Throws<InvalidDataException>(() => DataCoder.ReplaceSavesFromSavedDataBytes(bytes[..^2], false));
        Assert.Equal((5, true), (DataCoder.LoadValue<int>("a"), DataCoder.enableSave));

        DataCoder.ReplaceSavesFromSavedDataBytes(bytes, false);
        DataCoder.CheckDirtyToSaveKeys();
        DataCoder.SaveValue("a", 7);
        Assert.False(DataCoder.HasKey("a"));
        Restart();
        Assert.Equal((1, "two", false), (DataCoder.LoadValue<int>("a"), DataCoder.LoadValue<string>("b"), DataCoder.HasKey("c")));
        Assert.Equal(bytes, DataCoder.GetSavedDataBytes());

        Assert.Throws<InvalidDataException>(() => DataCoder.ReplaceSavesFromSavedDataBytes([0, 0], true));
    }

    [Fact]
    public void Names_in_foreign_saves_cannot_leave_the_folder() {
        byte[] bytes = SavedDataBytes.Pack([new("D_CKF_", []), new("../evil", [1]), new("", [1]), new("..", [1]), new("a\\b", [1]), new("a:b", [1]), new("Con.x", [1]),
            new(new string('a', 300), [1]), new("fine", [1])]);
        DataCoder.ReplaceSavesFromSavedDataBytes(bytes, true);
        DataCoder.Flush();
        Assert.Equal([InStore("D_CKF_"), InStore("fine")], Directory.GetFiles(InStore("")).Order(StringComparer.Ordinal));
        Assert.False(File.Exists(Folder("data/evil")));
    }

    [Fact]
    public void One_running_game_per_folder() {
        ExpectErrors("running");
        DataFolderLock.Release();
        using (File.Open(Folder("data/running"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.False(DataFolderLock.Take(Folder("data")));
        Assert.False(DataFolderLock.Take(Folder("data/running")));
        Assert.True(DataFolderLock.Take(Folder("data")));
    }

    [Fact]
    public void A_full_disk_only_delays_the_saving() {
        ExpectErrors("cannot write", "could not be written");
        DataCoder.SaveValue("a", 1);
        DataCoder.Flush();
        Directory.CreateDirectory(Folder("data/DC.draft"));
        DataCoder.SaveValue("a", 2);
        DataCoder.CheckDirtyToSaveKeys();
        Assert.True(SpinWait.SpinUntil(() => Lines.Count > 0, 5000));
        DataCoder.SaveValue("b", 3);
        DataCoder.Flush();
        Assert.False(DataCoder.IsAllWritten);
        Assert.Equal((2, 3), (DataCoder.LoadValue<int>("a"), DataCoder.LoadValue<int>("b")));
        Directory.Delete(Folder("data/DC.draft"));
        Restart();
        Assert.Equal((2, 3), (DataCoder.LoadValue<int>("a"), DataCoder.LoadValue<int>("b")));
    }

    [Fact]
    public void Settings_are_kept_apart_from_the_progress() {
        ExpectErrors("settings.json");
        StoredSettings.Init();
        Assert.Equal((0.5f, false), (StoredSettings.GetFloat("BGMusicV", 0.5f), StoredSettings.HasKey("BGMusicV")));
        StoredSettings.SetFloat("BGMusicV", 0.25f);
        StoredSettings.SetString("name", "森林");
        DataCoder.RemoveAllKeys();
        StoredSettings.Init();
        Assert.Equal((0.25f, "森林"), (StoredSettings.GetFloat("BGMusicV"), StoredSettings.GetString("name")));
        StoredSettings.Reset();
        File.WriteAllText(Folder("data/settings/settings.json"), "{");
        StoredSettings.Init();
        Assert.Contains(Lines, l => l.Contains("settings.json"));
        StoredSettings.Reset();
    }
}
