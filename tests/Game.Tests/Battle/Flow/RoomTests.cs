namespace Lanternwood.Game.Tests;

/// <summary>A room once it stands: its grid, its gate, and what becomes of wrong maps.</summary>
public sealed class RoomTests : HeroArena {
    private const string Maps = "LevelMap/Chapter1/Normal/";
    private const string Row = "...........\n";

    private static LevelFloor Enter(string map = "10117", LevelData? row = null, int level = 3) {
        var room = Templates.Load(Maps + map)!.Make().Get<LevelFloor>()!;
        room.Init(row ?? new() { type = LevelType.Normal, wave = 1 }, level, true);
        Frames(1);
        return room;
    }

    [Fact]
    public void Tiles_lie_where_the_grid_says() {
        var room = Enter();
        Assert.Equal(new(10, 0, 37.44f), Rounded(room.floorArr[16, 10].Node.Position));
        Assert.Equal(63.18f, room.wallParent!.Find("leftwall")!.Get<BoxCollider>()!.Bounds.Extents.Z * 2, 2);
        foreach (var (x, z, row, col) in new[] { (10.9f, 1.35f, 1, 10), (10.9f, 1.33f, 0, 10), (0, -1.5f, 0, 5), (-11.2f, 0, 0, 0) }) Assert.Equal((row, col), room.GetIdxByPos(new(x, 0, z)));
        Assert.Null(room.GetFloorByPos(new(11.5f, 0, 0)));
        Assert.Equal(new(-9, 0, 1.17f), room.GetPosByCorner(Corner.NearLeft));
        Assert.Equal(new(10, 0, 37.44f), Rounded(room.GetPosByCorner(Corner.FarRight)));
        // The room's corner, and a crate aslant of it.
        Assert.Equal(["floor0_1", "floor0_2", "floor1_0", "floor2_0"], room.GetFloorAround(room.floorArr[0, 0], 2).Where(static t => t.row + t.col < 3).Select(static t => t.Node.Name));
        for (int i = 0; i < 100; i++) Assert.False(room.GetRandomFloor() is not { } tile || tile == room.floorArr[0, 0] || tile.CheckBarrier());

        static Vector3 Rounded(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3));
    }

    [Fact]
    public void The_castles_stones_stand_beside_the_field() {
        var room = Templates.Load("LevelMap/Chapter7/Normal/10711")!.Make().Get<LevelFloor>()!;
        room.Init(new() { chapter = 7, type = LevelType.Normal, wave = 1 }, 3, false);
        var stones = ExTools.TraversingChild(room.abronParent!, false).FindAll(static node => node.Name == "castle_stone");
        Assert.Equal([10.17f, 10.17f, -0.26f, -0.26f, -10.98f, -10.98f], stones.Select(static stone => stone.LocalPosition.Z));
        Assert.All(stones, stone => Assert.InRange(stone.Position.Z, 0, room.rowCount * LevelFloor.TileDepth));
        Assert.All(stones, static stone => Assert.True(stone.Right.X * stone.Position.X < 0, "it faces away from the field"));
    }

    [Fact]
    public void Later_rooms_and_all_of_hell_are_darker_and_neighbours_have_other_surroundings() {
        new Node("camera").Add<Camera>();
        var first = Look(level: 1);
        Assert.NotEqual(first.Wood, Look(level: 2).Wood);
        float last = Look(level: 50).Sun;
        Assert.InRange(last, 0.3f, first.Sun - 0.3f);
        LevelManager.instance.curSchemaType = SchemaType.HellSchema;
        Assert.Equal(last, Look(level: 1).Sun);

        static (float Sun, string Wood) Look(int level) {
            var room = Enter(level: level);
            var look = (Camera.Main!.Sun.R, string.Join(' ', room.groundParent!.Find("下方环境")!.GetAllBelow<ModelView>().Select(static view => view.Model)));
            room.Node.DestroyNow();
            return look;
        }
    }

    [Fact]
    public void Arrows_lead_around_the_water_to_the_gate() {
        var room = Enter("10111");
        hero.Node.Position = new(0, 0, 7);
        room.OpenDoor(isEndless: false);
        Frames(30);
        var arrows = Node.AllInScene<Particles>().FindAll(static particles => particles.Node.Name == "arrow");
        Assert.Contains(arrows, static arrow => arrow.Node.Position.Z > 18);
        Assert.All(arrows, arrow => Assert.False(room.GetFloorByPos(arrow.Node.Position)!.CheckBarrier()));
    }

    [Fact]
    public void The_hero_leaves_only_by_the_open_gate() {
        var room = Enter();
        hero.Node.Position = new(0, 0, 36);
        Hold(Key.W);
        Frames(60);
        Assert.InRange(hero.Node.Position.Z, 37.5f, 38.7f);
        room.OpenDoor(isEndless: false);
        Frames(5);
        Assert.Equal((1, 1), (LevelManager.instance.levelPass, DataCoder.LoadValue<int>("LevelPass")));
        Assert.True(room.doorAni!.IsIn("Open"));
        int level = LevelManager.instance.Level;
        Frames(30);
        Hold();
        Assert.Equal(level + 1, LevelManager.instance.Level);
    }

    [Theory]
    [InlineData(9, true, false)]
    [InlineData(10, false, false)]
    [InlineData(10, false, true)]
    public void The_plate_warns_of_a_boss(int level, bool isBoss, bool hangsOnTheFrame) {
        if (hangsOnTheFrame) {
            Templates.Define("Chapter/1/门", Template.FromText("""
                <Node name="门"><Sprite name="门牌"><Canvas name="文字Canvas"><Text name="门牌文字"/></Canvas><Node name="boos火焰"/></Sprite></Node>
                """));
        }
        var room = Enter(level: level);
        Assert.Equal((isBoss, !isBoss, level.ToString()), (room.doorplateBossGO!.Active, room.doorplateTxtGO!.Active, room.doorplateTxt!.Value));
    }

    [Fact]
    public void A_broken_box_gives_way() {
        var room = Enter();
        var box = room.barrierParent!.Children[0];
        var tile = room.GetFloorByPos(box.Position)!;
        Assert.True(tile.haveBarrier && !NavGrid.IsFree(tile.col, tile.row) && IsShaded());
        room.BreakBox(box);
        Frames(1);
        Assert.False(tile.haveBarrier || tile.CheckBarrier() || !NavGrid.IsFree(tile.col, tile.row) || IsShaded());

        bool IsShaded() => ((int)room.groundParent!.Find("地面")!.Get<Ground>()!.Material[$"standing[{tile.row}]"] >> tile.col & 1) == 1;
    }

    [Fact]
    public void Traps_stand_on_the_floor_of_the_rooms_that_want_them() {
        Templates.Define("Obstacle/Saw", Template.FromText("<Node/>"));
        LevelManager.instance.pitfallInfos["10117"] = [new() { prbName = "Saw", pos = new(4, 0, 12), active = true }, new() { prbName = "Saw" }];
        Templates.Define(Maps + "10117", Template.FromText("<LevelFloor name=\"10117\" rowCount=\"10\"><Node name=\"陷阱节点\"/></LevelFloor>"));
        foreach (bool wanted in new[] { true, false }) {
            var traps = Enter(row: new() { scene = 10117, trap = wanted }).pitfallNode!;
            Assert.Equal((wanted, 2, false), (traps.ActiveInTree, traps.Children.Count, traps.Children[1].Active));
            Assert.Equal(new(4, 0, 12 * 1.17f), traps.Children[0].Position);
        }
    }

    [Theory]
    [InlineData("LevelMap/Chapter3/Normal/10317")]
    [InlineData("LevelMap/Chapter5/Normal/10516")]
    public void A_burr_lands_ahead_of_who_runs_in_and_rolls_all_over_the_room(string map) {
        var room = Templates.Load(map)!.Make().Get<LevelFloor>()!;
        room.Init(new() { type = LevelType.Normal, wave = 1 }, 3, true);
        var burr = Assert.Single(Node.AllInScene<BounceBullet>()).Node;
        Hold(Key.W);
        Frames(60);
        Hold();
        Assert.Equal(hero.maxHp, hero.currentHp);
        hero.Node.Position = burr.Position.Flat() + 1.6f * burr.Forward;
        Frames(30);
        Assert.Equal(hero.maxHp - (int)(hero.baseMaxHp * 0.08f), hero.currentHp);

        hero.Node.Position = new(0, 0, -1);
        var tiles = new HashSet<Floor?>();
        for (int i = 0; i < 600; i++) {
            Frames(10);
            tiles.Add(room.GetFloorByPos(burr.Position));
        }
        Assert.True(tiles.Count > 100 && tiles.All(static tile => tile?.haveBarrier == false));
    }

    [Theory]
    [InlineData("..1..\n", ":1: a row has 11 signs")]
    [InlineData("....1.....?\n", ":1: nothing is known by the sign '?'")]
    [InlineData(Row, ": nobody can appear")]
    [InlineData(null, ": there is no such room")]
    public void A_wrong_map_is_named_and_another_one_played(string? first, string complaint) {
        ExpectErrors("LevelMap/", "way_open", "Chapter/1/signs.txt:1: expected two numbers");
        Content("Chapter/1/signs.txt", "o barrier Rock size 1 b");
        Content(Maps + "10112.room", Row + Row + "...1...o...\n" + string.Concat(Enumerable.Repeat(Row, 9)));
        if (first is not null) Content(Maps + "10111.room", first + string.Concat(Enumerable.Repeat(Row, 11)));
        var room = Enter("10111", new() { wave = 2, monster = [[0, 0, 0]] });
        Assert.Contains(Lines, l => l.Contains("10111.room" + complaint));
        Assert.Equal(("10111", 12, 1), (room.Node.Name, room.rowCount, room.barrierParent!.Children.Count));
        // Whoever was to appear in the other room finds a place here too.
        Assert.Equal(3, room.monsterPos[1].Count);
    }

    [Fact]
    public void A_trap_table_that_breaks_off_keeps_what_was_read() {
        ExpectErrors("table_trap.json");
        const string Trap = "\"prbName\": \"Saw\", \"posX\": 4, \"posY\": 12, \"rotateX\": 0, \"rotateY\": 90, \"active\": true";
        Content("table/table_trap.json", "{\"a\": {\"floorId\": 10117, \"infos\": {\"x\": {\"id\": 1, " + Trap + "}}}, \"b\": {\"floorId\": 10118, \"infos\": {\"x\": {" + Trap + "}}}}");
        LevelManager.instance.pitfallInfos = [];
        LevelManager.instance.LoadPitfallTable();
        var trap = Assert.Single(Assert.Single(LevelManager.instance.pitfallInfos).Value);
        Assert.Equal((new Vector3(4, 0, 12), new Vector3(0, 90, 0)), (trap.pos, trap.rotate));
        Assert.Contains(Lines, static l => l.Contains("table_trap.json: the table ends at 'b': it lacks 'id'"));
    }
}
