namespace Lanternwood.Game.Tests;

/// <summary>All rooms of the game as they are drawn, and the table that leads a run through them.</summary>
public sealed class RoomContentTests : Arena {
    private const int Deepest = 50;
    private static readonly string[] folders = ["FirstLevel", "Normal", "AngleLevel", "BOSS", "EliteLevel"];

    public static TheoryData<string> AllMaps() {
        Resources.Init(Resources.Locate());
        return [.. Resources.In("LevelMap", RoomMaps.Extension)];
    }

    private static LevelFloor Enter(string path) {
        var room = Templates.Load(path)!.Make().Get<LevelFloor>()!;
        room.Init(new() { chapter = room.chapterId, type = LevelType.Normal }, 3, false);
        Frames(1);
        return room;
    }

    [Theory]
    [MemberData(nameof(AllMaps))]
    public void Every_place_can_be_reached(string path) {
        var room = Enter(path);
        var reached = new HashSet<Floor>();
        Walk(0, LevelFloor.Columns / 2);
        Assert.Contains(room.floorArr[room.rowCount - 1, LevelFloor.Columns / 2], reached);
        foreach (var point in room.monsterPos.SelectMany(static wave => wave)) {
            var tile = room.GetFloorByPos(point * new Vector3(1, 1, LevelFloor.Stretch))!;
            Assert.Contains(tile, reached);
            // Neither on the hero's toes nor, seen from the entry, behind the bars at the screen's top.
            Assert.InRange(tile.row, 4, 13);
        }

        void Walk(int row, int col) {
            if (row < 0 || row >= room.rowCount || col < 0 || col >= LevelFloor.Columns || room.floorArr[row, col].CheckBarrier() || !reached.Add(room.floorArr[row, col])) return;
            Walk(row + 1, col);
            Walk(row - 1, col);
            Walk(row, col + 1);
            Walk(row, col - 1);
        }
    }

    public static TheoryData<int> AllChapters() {
        Resources.Init(Resources.Locate());
        return [.. Resources.In("Chapter", ".txt").Select(static signs => int.Parse(signs.Split('/')[1]))];
    }

    private static List<LevelData> RowsOf(int chapter, SchemaType mode) {
        StaticGroup<LevelData>.Reload();
        return [.. StaticGroup<LevelData>.Infos.Values.Where(r => r.chapter == chapter && r.isUse[(int)mode] == 1)];
    }

    private static int BossModels(IEnumerable<LevelData> rows) =>
        rows.Where(static r => r.type == LevelType.Boss).Select(static r => StaticGroup<EnemyData>.GetStaticInfoById(r.monster[r.wave - 1][0])!.model).Distinct().Count();

    [Theory]
    [MemberData(nameof(AllChapters))]
    public void Endless_blocks_find_new_rooms_and_other_bosses(int chapter) {
        const int block = 20, firstRandomRoom = 141, farthest = 1000;
        var rows = RowsOf(chapter, SchemaType.EndlessSchema);
        foreach (int level in Enumerable.Range((chapter - 1) * block + 1, block).Concat(Enumerable.Range(firstRandomRoom, farthest))) {
            var open = rows.FindAll(r => r.open.Any(range => range.startLv <= level && level <= range.endLv));
            if (level % 10 == 0) Assert.True(BossModels(open) >= 2, $"bosses of room {level}");
            else Assert.True(open.Count(static r => r.type == LevelType.Normal) >= block, $"room {level}");
        }
    }

    [Theory]
    [MemberData(nameof(AllChapters))]
    public void A_whole_run_finds_new_rooms_in_every_mode_and_at_every_difficulty(int chapter) {
        foreach (var mode in (SchemaType[])[SchemaType.NormalSchema, SchemaType.HeroSchema, SchemaType.HellSchema]) AssertEnoughRooms(RowsOf(chapter, mode));
    }

    private static void AssertEnoughRooms(List<LevelData> rows) {
        Assert.All(StaticGroup<ChapterTableInfo>.Infos.Values, static c => Assert.Equal(LevelManager.maxLevel, c.stagenumber));
        for (int difficulty = 1; difficulty <= 3; difficulty++) {
            for (int level = 0; level <= Deepest; level++) {
                var wanted = level == 0 ? LevelType.First : level % 10 == 0 ? LevelType.Boss : level % 10 == 5 ? LevelType.Angel : LevelType.Normal;
                var fitting = Fitting(level, difficulty);
                Assert.All(fitting, r => Assert.Equal(wanted, r.type));
                // All that share a row of this place in the run, or it would have to show a room twice.
                int sharing = Enumerable.Range(0, Deepest + 1).Count(other => Fitting(other, difficulty).Any(fitting.Contains));
                Assert.True(fitting.Count >= (wanted == LevelType.Normal ? sharing : 1), $"room {level} at difficulty {difficulty}");
            }
        }
        Assert.Equal(5, BossModels(rows));

        List<LevelData> Fitting(int level, int difficulty) => rows.FindAll(r => r.stage[0] <= level && level <= r.stage[1] && (r.difficulty == 0 || r.difficulty == difficulty));
    }

    [Fact]
    public void Every_row_has_its_room_and_its_enemies() {
        StaticGroup<LevelData>.Reload();
        Assert.NotNull(StaticGroup<LevelData>.GetStaticInfoById(10128));
        foreach (var rows in StaticGroup<LevelData>.Infos.Values.GroupBy(static r => $"LevelMap/Chapter{r.chapter}/{folders[(int)r.type]}/{r.scene}")) {
            Assert.True(Resources.File(rows.Key, RoomMaps.Extension) is not null, rows.Key);
            var room = Enter(rows.Key);
            foreach (var row in rows) {
                Assert.InRange(row.monster.Max(static g => g.Count), 0, room.monsterPos[row.wave - 1].Count);
                Assert.All(row.monster.SelectMany(static g => g), static id => Assert.True(id == 0 || StaticGroup<EnemyData>.GetStaticInfoById(id) is not null, $"there is no enemy {id}"));
            }
            room.Node.DestroyNow();
        }
    }
}
