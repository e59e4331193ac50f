using ICSharpCode.SharpZipLib.Zip;

namespace Lanternwood.Game.Tests;

public sealed class ZipTests : GameWorld {
    private sealed class Nothing : ZipUtility.UnzipCallback {
        public int Finished;
        public override bool OnPreUnzip(ZipEntry entry) => false;
        public override void OnFinished(bool result) => Finished += result ? 1 : 100;
    }

    private byte[] Pack(string? password) {
        Directory.CreateDirectory(Folder("pack/sub"));
        for (int i = 0; i < 20; i++) File.WriteAllText(Folder($"pack/{i}.txt"), new string('a', i * 1000));
        File.WriteAllText(Folder("pack/sub/灯.txt"), "light");
        File.WriteAllText(Folder("single"), "one");
        Assert.True(ZipUtility.Zip([Folder("pack"), Folder("single")], Folder("a.zip"), password));
        return File.ReadAllBytes(Folder("a.zip"));
    }

    [Fact]
    public void A_package_is_unpacked_behind_the_game_s_back_and_reported_once() {
        var package = Pack("secret");
        var results = new List<bool>();
        _ = PerFrameCallbacker.Instance;
        SimpleZipUtility.UnzipFileInThread(package, Folder("out"), results.Add, "secret");
        for (int i = 0; i < 2000 && results.Count == 0; i++) { Frames(1); Thread.Sleep(1); }
        Frames(3);
        Assert.Equal([true], results);
        Assert.Equal(("light", "one", 19000L), (File.ReadAllText(Folder("out/pack/sub/灯.txt")), File.ReadAllText(Folder("out/single")), new FileInfo(Folder("out/pack/19.txt")).Length));
    }

    [Fact]
    public void No_wrong_password_passes() {
        ExpectErrors("UnzipFile");
        var package = Pack("secret");
        for (int i = 0; i < 300; i++) Assert.False(ZipUtility.UnzipFile(package, Folder("out"), "wrong" + i));
        Assert.Contains(Lines, l => l.StartsWith("[ZipUtility.UnzipFile]: "));
    }

    [Theory]
    [InlineData("../evil.txt")]
    [InlineData("/evil.txt")]
    [InlineData("no folder entry/x.txt")]
    public void An_archive_writes_into_its_own_folder_only(string name) {
        ExpectErrors("UnzipFile");
        // The writer cleans names, so the bad one is put in afterwards.
        var bytes = Rename(Named(name.Length), name);
        Assert.False(ZipUtility.UnzipFile(bytes, Folder("out/deep")));
        Assert.False(File.Exists(Folder("out/evil.txt")) || File.Exists("/evil.txt"));

        static byte[] Named(int length) {
            var to = new MemoryStream();
            using (var archive = new ZipOutputStream(to)) {
                archive.PutNextEntry(new ZipEntry(new string('q', length)));
                archive.Write("bad"u8);
            }
            return to.ToArray();
        }

        static byte[] Rename(byte[] bytes, string name) =>
            System.Text.Encoding.Latin1.GetBytes(System.Text.Encoding.Latin1.GetString(bytes).Replace(new string('q', name.Length), name));
    }

    [Fact]
    public void Bad_input_is_a_plain_no() {
        ExpectErrors("UnzipFile");
        var nothing = new Nothing();
        Assert.True(ZipUtility.UnzipFile(Pack(null), Folder("empty"), null, nothing));
        Assert.Equal(1, nothing.Finished);
        Assert.Empty(Directory.GetFileSystemEntries(Folder("empty")));
        File.WriteAllBytes(Folder("damaged.zip"), [1, 2, 3]);
        Assert.False(ZipUtility.UnzipFile(Folder("damaged.zip"), Folder("out")));
        Assert.Contains("damaged.zip", Lines[^1]);
        Assert.False(ZipUtility.UnzipFile(Folder("nowhere.zip"), Folder("out")));
        Assert.False(ZipUtility.UnzipFile([], "", null, nothing));
        Assert.Equal(101, nothing.Finished);
        Assert.False(ZipUtility.Zip([Folder("nowhere")], Folder("b.zip")));
    }
}
