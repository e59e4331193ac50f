namespace Lanternwood.Game.Tests;

public sealed class ExToolsTests : GameWorld {
    private sealed class Screen : Component;
    private readonly List<string> said = [];

    private static BoxCollider Wall(Vector3 at, Vector3 size, string name = "wall") => new Node(name) { Position = at }.Add<BoxCollider>(b => b.Size = size);

    private static void Near(Vector3 expected, Vector3 point) => Assert.True(Vector3.Distance(expected.Flat(), point.Flat()) < 0.01f, $"{expected} {point}");

    [Theory]
    [InlineData(true, false, false, "have")]
    [InlineData(false, false, false, "no,toast")]
    [InlineData(false, true, false, "no,toast")]
    [InlineData(false, true, true, "asked")]
    public void Dated_rewards_wait_for_the_trusted_time(bool known, bool asking, bool comes, string then) {
        UseShippedContent();
        ObjectPool.Init();
        new Node("Canvas").Add<Canvas>();
        (WebTime.IsWebTimeAvailable, WebTime.IsInRequest) = (known, asking);
        var screen = new Node().Add<Screen>();
        screen.OneWedTimeConfirm(() => said.Add("have"), () => said.Add("no"), () => said.Add("asked"));
        Assert.Equal(asking, said.Count == 0);
        Frames(3);
        (WebTime.IsWebTimeAvailable, WebTime.IsInRequest) = (known || comes, false);
        Frames(3);
        if (Node.Named("TipTxt") is not null) said.Add("toast");
        Assert.Equal(then, string.Join(',', said));
    }

    [Fact]
    public void Small_helpers() {
        var root = new Node("r");
        _ = new Node("b", new Node("a", root));
        _ = new Node("c", root);
        Assert.Equal("rabc", string.Concat(ExTools.TraversingChild(root, true)));
        var list = new List<int> { 1, 2 };
        var copy = ExTools.Clone(list);
        copy.Add(3);
        Assert.Equal((2, 3, 0), (list.Count, copy.Count, ExTools.Random(new List<int>())));
        Loop.Frame(0.5f);
        Assert.Equal(0.5f, ExTools.GetUnScaledDeltaTime());
        Loop.Frame(0.6f);
        Assert.Equal(0.02f, ExTools.GetUnScaledDeltaTime());
        ExTools.ButtonAnimation(root);
        Frames(25);
        Assert.Equal(1, root.LocalScale.X, 0.001f);
        var events = new EventList();
        events.Add(new EventEntry { Operation = "LinearMove" });
        Assert.NotNull(ExTools.HasMethodByList([new(), events], "LinearMove"));
        Assert.Null(ExTools.HasMethod(events, "JumpHack"));
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(45, 1, 1)]
    [InlineData(359.9f, -1, 1)]
    [InlineData(360, 100, 100)]
    [InlineData(-1, 100, 100)]
    public void Eight_ways_on_the_map(float angle, float x, float y) => Assert.Equal(new Vector2(x, y), ExTools.GetMapCoordinateOffsetByAngle(angle));

    [Fact]
    public void Headings_are_read_on_the_floor() {
        Node from = new("from") { Position = new(1, 5, 1) }, to = new("to") { Position = new(0, 0, 1) };
        Assert.Equal(270, ExTools.GetAngle(from, to), 0.01f);
    }

    [Fact]
    public void Casts_find_everyone_once() {
        Collider near = Wall(new(0, 1, 2), new(1, 4, 1)), behind = Wall(new(0, 1, 4), new(1, 4, 1)), back = Wall(new(0, 1, -3), new(1, 4, 1));
        Assert.Equal([near, behind], ExTools.SectorRayCast(30, 1, new(0, 1, 0), Quaternion.Identity, 20, 6));
        Assert.Equal([back], ExTools.SectorRayCast(30, 1, new(0, 1, 0), Space.Yaw(180), 20, 6));
        Assert.Equal(3, ExTools.SectorRayCast(4, 1, new(0, 1, 0), Quaternion.Identity, 180, 6).Count);

        var line = new Node().Add<Line>(l => l.StartWidth = 1);
        Assert.Null(ExTools.PathRay(line, 1));
        // Past the first two at the side, then round the corner: only an edge touches the near one.
        line.Points = [new(0.9f, 0, 0), new(0.9f, 0, 1), new(0.9f, 0, 6), new(0.9f, 0, -3), new(0, 0, -3)];
        Assert.Equal(new Collider[] { near, behind, back }.ToHashSet(), ExTools.PathRay(line, 1)!.ToHashSet());
    }

    [Fact]
    public void Aiming_lines_bounce_off_walls() {
        Wall(new(5.5f, 1, 0), new(1, 4, 60));
        Wall(new(0, 1, 12.5f), new(60, 4, 1));
        var enemy = new Node { Rotation = Space.Yaw(45) };
        var line = ExTools.DrawLine(enemy, 0, 0.1f, 1)!;
        Assert.Equal(("Line0", "Line1"), (line.Node.Name, ExTools.DrawLine(enemy, 0, 0.1f, 1)!.Node.Name));
        ExTools.UpdateLine(enemy, line, 1, 0, 1);
        Assert.Equal(3, line.Points.Count);
        Near(new(5, 0, 5), line.Points[1]);
        Near(new(-2, 0, 12), line.Points[2]);
        ExTools.UpdateLine(enemy, line, 0, 0, 1);
        Assert.Equal(2, line.Points.Count);
        ExTools.UpdateLine(enemy, line, 0, 180, 1);
        Assert.Equal(2, line.Points.Count);
        Assert.Null(ExTools.DrawLine(new Node { Rotation = Space.Yaw(180) }, 0, 0.1f, 1));
    }

    [Fact]
    public void Floor_tiles_melt_into_one_mesh_where_they_lie() {
        Layers.Name(3, "Shadow");
        var room = new Node("room") { LocalScale = new(1, 1, 2) };
        var mesh = new Mesh {
            Positions = [default, Vector3.UnitZ, Vector3.UnitX],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
            Colors = [1, 2, 3],
            Indices = [0, 1, 2],
        };
        var stone = new Material { Name = "stone" };
        for (int i = 0; i < 3; i++)
            new Node("tile", room) { Layer = 3, LocalPosition = new(i, 0, 1), Active = i < 2 }.Add<MeshView>(v => (v.Mesh, v.Material) = (mesh, stone));
        new Node("lamp", room) { Layer = 3 }.Add<MeshView>(v => (v.Mesh, v.Material) = (mesh, new() { Kind = "glow" }));
        new Node("hero", room) { Layer = 11 }.Add<MeshView>(v => (v.Mesh, v.Material) = (mesh, stone));
        ExTools.CombineMeshByLayer(room, 1 << 3);
        Assert.Equal(["hero", "Shadow_glow", "Shadow_stone"], room.GetAllBelow<MeshView>().Select(v => v.Node.Name).Order(StringComparer.OrdinalIgnoreCase));
        var merged = room.Find("Shadow/Shadow_stone")!.Get<MeshView>()!;
        Assert.Equal(("room/Shadow/Shadow_stone", stone), (merged.Node.Path, merged.Material));
        Assert.Equal([0, 1, 2, 3, 4, 5], merged.Mesh!.Indices);
        Near(new(1, 0, 4), merged.Node.ToWorld(merged.Mesh.Positions[4]));
    }
}
