namespace Lanternwood.Game.Tests;

public sealed class AutoSaveTests : GameWorld {
    [Fact]
    public void A_bound_value_is_read_once_and_written_at_every_change() {
        var coins = new AutoSaveValue<int>("coins", 5);
        Assert.Equal(5, coins);
        Assert.False(DataCoder.HasKey("coins"));
        coins.Value = 7;
        Assert.Equal(7, DataCoder.LoadValue<int>("coins"));

        DataCoder.SaveValue("coins", 9);
        Assert.Equal(7, coins.Value);
        coins.AutoLoad(true);
        Assert.Equal(9, coins.Value);
        DataCoder.RemoveKey("coins");
        coins.AutoLoad(true);
        Assert.Equal(9, coins.Value);
        coins.Reload(1);
        Assert.Equal(1, coins.Value);

        coins.isAutoSave = false;
        coins.Value = 3;
        Assert.False(DataCoder.HasKey("coins"));
        coins.Save();
        Assert.Equal(3, new AutoSaveValue<int>("coins"));
    }

    [Fact]
    public void No_text_removes_the_key() {
        var name = new AutoSaveValue<string?>("name", "nobody") { Value = "Alice" };
        name.Value = null;
        Assert.Null(name.Value);
        Assert.False(DataCoder.HasKey("name"));
        Assert.Equal("nobody", new AutoSaveValue<string?>("name", "nobody").Value);
    }

    [Fact]
    public void A_bound_collection_is_written_when_asked() {
        var ranks = new AutoSaveDict<string, int>("ranks", []);
        ranks.Value["a"] = 1;
        ranks.Save();
        ranks.Value["b"] = 2;
        ExpectErrors("'ranks' was changed, but not saved");
        Restart();
        Assert.Equal(new() { ["a"] = 1 }, new AutoSaveDict<string, int>("ranks", []).Value);
        ranks.Reload(null!);
        Assert.Single(ranks.Value);
    }

    [Fact]
    public void A_pair_keeps_its_default_until_something_is_saved() {
        var chapter = new UniPair<string, int>("LastChapter", 1);
        Assert.False(chapter.Load());
        Assert.Equal("LastChapter:1", chapter.ToString());
        chapter.Value = 4;
        chapter.Save();
        var roles = new UniPair<string, Dictionary<int, string>>("Roles", new() { [3] = "c" });
        roles.Save();
        Restart();
        chapter.Value = 2;
        var fresh = new UniPair<string, Dictionary<int, string>>("Roles", []);
        Assert.True(chapter.Load() && fresh.Load());
        Assert.Equal((4, "c"), (chapter.Value, fresh.Value[3]));
        chapter.RemoveSave();
        Assert.False(chapter.Load());
        Assert.Equal(4, chapter.Value);
    }
}
