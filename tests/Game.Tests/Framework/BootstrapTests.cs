namespace Lanternwood.Game.Tests;

public sealed class BootstrapTests : GameWorld {
    private void Flags(string rows) => Content("table/table_player_impression.json", "{" + string.Join(',', rows.Split(' ').Select(r =>
        $$"""  "{{r[0]}}": {"id": "{{r[0]}}", "impressionType": {{r[1]}} }""")) + "}");

    private static string Offered() => string.Concat("ABCDE".Where(f => PlayerImpression.CanImpressPlayerFlag(f.ToString())));

    private void StartAgain() {
        Restart();
        VekUtils.Init();
        Frames(5);
    }

    [Fact]
    public void Hints_are_decided_once_for_new_and_for_old_players() {
        Flags("A1 B2 C0");
        StartAgain();
        Assert.Equal("A", Offered());
        Assert.True(DataCoder.LoadValue<bool>("_NI_IFL"));
        StartAgain();
        Assert.Equal("A", Offered());
        Assert.False(DataCoder.LoadValue<bool>("_NI_IFL"));
        PlayerImpression.ImpressPlayerFlag("A");
        Flags("A1 B2 C0 D1 E2");
        StartAgain();
        Assert.Equal("E", Offered());
    }

    [Fact]
    public void An_install_from_before_the_hints_counts_as_old() {
        Flags("A1 B2");
        DataCoder.SaveValue("_ET_ISF", false);
        StartAgain();
        Assert.Equal("B", Offered());
    }

    [Fact]
    public void The_start_happens_once() {
        int started = 0;
        VekUtils.OnPostInitEvent += () => started++;
        VekUtils.Init();
        VekUtils.Init();
        Assert.Equal(1, started);
        Assert.Equal(100, VekUtils.ThisVersionNameIntValue);
        Frames(6);
        Assert.Single(Lines, "SDKManager: game started");
    }

    [Fact]
    public void The_start_needs_its_arguments() {
        File.Delete(Folder("resources/table/VekInitArgs.ini"));
        Restart();
        Assert.Equal("无法找到 VekInitArgs.txt 工具类初始参数设定！", Assert.Throws<FileNotFoundException>(VekUtils.Init).Message);
    }

    [Theory]
    [InlineData("1.0.5", 105)]
    [InlineData("0.0.1", 1)]
    [InlineData("1.2.3.4", 1234)]
    [InlineData("10.0.12", 100)]
    [InlineData("build 7", 7)]
    [InlineData("none", 0)]
    [InlineData("99999999999", 0)]
    public void Version_codes(string name, int code) => Assert.Equal(code, VekUtils.ConvertVersionNameToVersionCode(name));

    [Theory]
    [InlineData(0, "1.2.3", true, 123)]
    [InlineData(130, "1.2.3", false, 130)]
    [InlineData(10203, "1.2.3", true, 123)]
    [InlineData(199, "2.0.0", true, 200)]
    public void A_save_of_a_newer_game_is_refused_and_left_alone(int saved, string version, bool fits, int then) {
        DataCoder.SaveValue("_VU_LSDV", saved);
        Restart(() => Device.Version = version);
        Assert.Equal(fits, VekUtils.IsSaveMatchThisVersion());
        Assert.Equal(then, DataCoder.LoadValue<int>("_VU_LSDV"));
    }

    [Fact]
    public void Ini_lines_are_taken_as_they_stand() {
        var ini = IniReader.ReadFromString("x=1\n[Sec]\nk=a=b\nempty=\n=v\nn=1\r\nn=2\n#c=1\nd=1 # note\n s = 1 \n[Other]o=3\n[Sec]\nlast=4")!.keyValues;
        Assert.True(ini["x"].HasError);
        Assert.Equal(["a=b", "", "v", "2", "", "", " 1 ", "4"], new[] { "k", "empty", "", "n", "#c", "d", " s ", "last" }.Select(k => ini["Sec"][k].AsString));
        Assert.Equal(3, ini["Other"]["o"].AsInt);
    }

    [Theory]
    [InlineData("Huawei:5;Default:3", "3")]
    [InlineData("Huawei:5;Oppo:7", "Huawei:5;Oppo:7")]
    [InlineData("a:b:c;Default:1", "1")]
    [InlineData("plain", "plain")]
    public void Channel_lists(string list, string value) {
        VekUtils.SplitAndSetChannelString(ref list);
        Assert.Equal(value, list);
    }

    [Theory]
    [InlineData(ReplaceMode.Replace, "o", false, "f--")]
    [InlineData(ReplaceMode.Before, "o", false, "f-o-o")]
    [InlineData(ReplaceMode.After, "o+", true, "foo-")]
    [InlineData(ReplaceMode.Replace, "o+", false, "foo")]
    public void Texts_are_changed_at_every_match(ReplaceMode mode, string find, bool useRegex, string then) {
        string text = "foo";
        Assert.Equal(then != "foo", VekUtils.InsertOrReplaceString(mode, ref text, find, "-", useRegex));
        Assert.Equal(then, text);
        Assert.Equal("f-o", VekUtils.ReplaceFirstString("foo", "o", "-", useRegex));
    }

    [Fact]
    public void Folders_are_copied_without_touching_what_is_there() {
        Directory.CreateDirectory(Folder("from/sub"));
        File.WriteAllText(Folder("from/a"), "new");
        File.WriteAllText(Folder("from/sub/b"), "b");
        Directory.CreateDirectory(Folder("to"));
        File.WriteAllText(Folder("to/a"), "old");
        var copied = new List<string>();
        Assert.True(VekUtils.CopyDirectory(Folder("from"), Folder("to"), false, copied));
        Assert.Equal(("old", "b"), (File.ReadAllText(Folder("to/a")), File.ReadAllText(Folder("to/sub/b"))));
        Assert.Equal([Folder("from/sub/b")], copied);
        Assert.True(VekUtils.CopyDirectory(Folder("nowhere"), Folder("to2"), true));
        Assert.False(Directory.Exists(Folder("to2")));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", VekUtils.GetMD5("abc"));
    }

    [Theory]
    [InlineData(new[] { 0, 1001, 1700 }, true)]
    [InlineData(new[] { 0, 1999, 2698 }, true)]
    [InlineData(new[] { 0, 1000, 1500 }, false)]
    [InlineData(new[] { 0, 1999, 2699 }, false)]
    [InlineData(new[] { 0, 1001, 1700 }, true, true)]
    public void Three_presses_in_rhythm_open_the_log_again(int[] presses, bool opens, bool isLimitedBefore = false) {
        Content("table/VekInitArgs.ini", "[AutoManageDisableLogDelay]\nValue=0.2");
        VekUtils.Init();
        Log.ErrorsOnly = isLimitedBefore;
        Frames(20);
        Assert.True(Log.ErrorsOnly);
        if (!isLimitedBefore) Assert.Equal("Auto Disable Log", Lines[^1]);
        var start = Bot.TestClock.Noon;
        foreach (int press in presses) {
            Bot.TestClock.Set(start.AddMilliseconds(press));
            Input.Tell(Key.Escape, true);
            Frames(1);
            Input.Tell(Key.Escape, false);
            Frames(2);
        }
        Assert.Equal(opens, !Log.ErrorsOnly);
    }
}
