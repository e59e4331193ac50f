namespace Lanternwood.Game.Tests;

public sealed class ChapterTableTests : GameWorld {
    [Fact]
    public void Rows_with_faults_are_named_and_left_out() {
        Content("table/table_Chapter.json", """{"1": {"id": 1, "isOpen": 1, "atk": "-", "trap": "1|2"}}""");
        Content("table/table_chapterRewards.json", """{"1": {"id": 1, "rewards": "1|100", "heroRewards": "1|many"}, "2": {"id": 2, "rewards": "1|-5"}}""");
        Content("table/table_chapterIdel.json", """{"1": {"id": 1, "needTime": 30, "gold": "5"}}""");
        ExpectErrors("many", "table_Chapter.json: row 1", "table_chapterRewards.json: row ", "table_chapterIdel.json: row 1");
        ChapterManager.Init();
        Assert.Empty(ChapterManager.Row(1)!.atk);
        Assert.False(ChapterManager.Record(SchemaType.NormalSchema, 1)!.CanStart);
        Assert.Equal([0, 0], ChapterManager.GetAllRewardInfo().Select(static row => row.rewards.Length));
        Assert.Equal(0, StaticGroup<ChapterIdelInfo>.GetStaticInfoById(1)!.needTime);
    }
}
