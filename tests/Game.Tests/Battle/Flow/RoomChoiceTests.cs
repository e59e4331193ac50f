using System.Text.Json.Nodes;

namespace Lanternwood.Game.Tests;

/// <summary>Which room a run meets next.</summary>
public sealed class RoomChoiceTests : HeroArena {
    private static LevelManager Level => LevelManager.instance;

    private static void Rows(params LevelData[] rows) {
        StaticGroup<LevelData>.Infos.Clear();
        foreach (var row in rows) StaticGroup<LevelData>.Infos[row.Id] = row;
    }

    private static LevelData Row(int id, int first, int last, LevelType type = LevelType.Normal, int difficulty = 0, int chapter = 1, int boss = 1001) => new() {
        Id = id,
        chapter = chapter,
        type = type,
        stage = [first, last],
        monster = [[boss]],
        wave = 1,
        difficulty = difficulty,
        isUse = [1, 1, 1, 1],
        open = [new() { startLv = first, endLv = last }],
    };

    [Fact]
    public void Chapter_1_gets_harder_every_ten_rooms_and_easier_for_the_hurt() {
        Rows([.. Enumerable.Range(1, 3).Select(static d => Row(d, 0, 50, difficulty: d))]);
        hero.maxHp = 100;
        foreach (var (level, health, expected) in new[] { (0, 100, 1), (11, 100, 2), (12, 10, 2), (13, 61, 2), (13, 60, 1), (18, 30, 1), (21, 100, 2), (31, 100, 3), (41, 100, 3), (48, 30, 2), (50, 100, 2) }) {
            hero.currentHp = health;
            Assert.Equal(expected, Level.SelectLevel(1, level));
            Assert.Equal(expected, Level.curDifficulty);
        }
    }

    [Fact]
    public void A_boss_is_met_once_and_elites_only_through_a_soldier() {
        ExpectErrors("没有符合的关卡");
        Rows(Row(1, 10, 20, LevelType.Boss, boss: 9001), Row(2, 10, 20, LevelType.Boss, boss: 9002), Row(3, 10, 20, LevelType.Elite));
        Level.bossModeID = [StaticGroup<EnemyData>.GetStaticInfoById(9001)!.model];
        for (int i = 0; i < 20; i++) Assert.Equal(2, Level.SelectLevel(1, 20));
        Assert.Equal(-1, Level.SelectLevel(1, 21));
        Assert.Contains("没有符合的关卡", Lines);
        Lines.Clear();
    }

    [Fact]
    public void Endless_rooms_follow_the_chapters_in_blocks_with_a_boss_at_every_tenth() {
        StaticGroup<ChapterTableInfo>.Infos[2] = new() { Id = 2, chapter = 2, stagenumber = 50, isOpen = 1 };
        Level.curSchemaType = SchemaType.EndlessSchema;
        Rows(Row(1, 1, 9), Row(2, 1, 99, LevelType.Boss), Row(3, 1, 99, chapter: 2), Row(4, 1, 99, LevelType.Boss, chapter: 2), Row(5, 10, 99));
        foreach (var (chapters, level, room) in new[] { (new[] { 1 }, 9, 1), ([1], 11, 5), ([1], 20, 2), ([1, 2], 21, 3), ([1, 2], 30, 4) }) {
            Level.endlessChapterRecordList = [.. chapters];
            Level.bossModeID = [];
            for (int i = 0; i < 9; i++) Assert.Equal(room, Level.SelectLevel(1, level));
        }
        StaticGroup<ChapterTableInfo>.Infos.Remove(2);
    }

    [Fact]
    public void A_row_with_a_wrong_cell_costs_no_other_row() {
        ExpectErrors("table_stage.json");
        var rows = new Dictionary<int, LevelData>();
        DataCoder.ReloadDictFromJsonDataGroup(rows, JsonNode.Parse("""
            {"1": {"id": 1, "type": 1, "stage": "1|4", "monster": "1001|x", "wave": 1, "isUse": "1|1|1|1"},
             "2": {"id": 2, "type": 3, "stage": "1|4", "monster": "1001|1002;1003", "wave": 2, "isUse": "1|1|1|1", "events": "5|1;6|3"}}
            """)!, static p => ((LevelData)p.ObjectInstance!).OnFieldLoadProgress(p));
        Assert.Empty(rows[1].isUse);
        Assert.Contains(Lines, static l => l.Contains("table_stage.json: row 1: monster '1001|x'"));
        Assert.Equal((2, 1003, 4), (rows[2].monster.Count, rows[2].monster[1][0], rows[2].isUse.Length));

        Level.curLevelData = rows[2];
        foreach (var (id, type) in new[] { (5, Event_Type.女巫的契约), (6, Event_Type.恶魔契约) }) StaticGroup<EventTableInfo>.Infos[id] = new() { Id = id, type = type };
        Assert.Equal((6, null), (Level.GetEventType(Event_Type.恶魔契约)!.Id, Level.GetEventType(Event_Type.诅咒祭坛)));
        Assert.InRange(Enumerable.Range(0, 4000).Count(_ => Level.GetEventType()!.Id == 6), 2850, 3150);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(20, 1)]
    [InlineData(21, 2)]
    [InlineData(45, 2)]
    [InlineData(46, 3)]
    [InlineData(75, 3)]
    [InlineData(76, 4)]
    public void Long_endless_runs_may_drop_more(int level, int most) => Assert.Equal(most, LevelManager.GemDropMaxNum(level));
}
