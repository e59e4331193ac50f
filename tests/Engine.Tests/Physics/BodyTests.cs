using System.Numerics;

namespace Lanternwood.Engine.Tests;

public sealed class BodyTests : Room {
    [Theory]
    [InlineData(0, 1, 0.2f)]    // straight at the wall
    [InlineData(1, 1, 0.2f)]    // aslant: slides
    [InlineData(0, 1, 1f)]      // a charge
    [InlineData(0, 1, 1.8f)]    // a charge and a fling at once
    public void A_wall_stops_and_lets_slide(float x, float z, float speed) {
        // The wall is made of boxes side by side: no seam may catch.
        for (int i = -2; i <= 40; i++) Wall(i * 2, 2, 2, 2);
        var hero = Fighter(0, -2.3f);
        hero.Walk = () => hero.Node.Position += Vector3.Normalize(new(x, 0, z)) * speed;
        Steps(25);
        Assert.InRange(hero.Node.Position.Z, 0.48f, 0.52f);
        float before = hero.Node.Position.X;
        Steps(50);
        Assert.InRange(hero.Node.Position.Z, 0.48f, 0.52f);
        Assert.Equal(x == 0 ? 0 : 50 * speed * MathF.Sqrt(0.5f), hero.Node.Position.X - before, 0.01f);
        if (x == 0) Assert.Equal(["begin wall"], hero.Told);
    }

    [Fact]
    public void A_corner_holds_and_a_longer_way_is_a_placement() {
        Wall(0, 2, 20, 2);
        Wall(4, 0, 2, 20);
        var hero = Fighter(0, 0);
        hero.Walk = () => hero.Node.Position += new Vector3(0.6f, 0, 0.5f);
        Steps(30);
        Assert.Equal(2.5f, hero.Node.Position.X, 0.02f);
        Assert.Equal(0.5f, hero.Node.Position.Z, 0.02f);
        hero.Walk = null;
        hero.Node.Position = new(0, 0, 5);
        Steps(1);
        Assert.Equal(new(0, 0, 5), hero.Node.Position);
    }

    [Fact]
    public void Whoever_stands_in_a_row_of_boxes_comes_out_by_its_side_step_by_step() {
        for (int i = -2; i <= 2; i++) Wall(i * 2, 0, 2, 2.34f);
        var hero = Fighter(0.2f, 0.3f);
        for (int i = 0; i < 5; i++) {
            var before = hero.Node.Position;
            Steps(1);
            Assert.InRange((hero.Node.Position - before).Length(), 0, 0.501f);
        }
        Assert.Equal(new Vector2(0.2f, 1.67f), new Vector2(hero.Node.Position.X, hero.Node.Position.Z), (a, b) => (a - b).Length() < 0.01f);
    }

    [Fact]
    public void Whoever_is_put_into_a_gap_too_narrow_for_him_stands_still_and_can_leave() {
        Wall(-1.3f, 0, 2, 6);
        Wall(1.3f, 0, 2, 6);
        var boss = Fighter(0.1f, 0);
        Steps(1);
        for (int i = 0; i < 10; i++) {
            Steps(1);
            Assert.Equal(0, boss.Node.Position.X, 0.01f);
        }
        boss.Walk = () => boss.Node.Position += new Vector3(0, 0, 0.2f);
        Steps(10);
        Assert.Equal(2, boss.Node.Position.Z, 0.02f);
    }

    [Fact]
    public void Bodies_part_by_mass_and_a_wall_behind_one_moves_the_other() {
        Feeler light = Fighter(0, 0, 1), heavy = Fighter(0.6f, 0, 3);
        Steps(1);
        Assert.Equal(-0.3f, light.Node.Position.X, 0.01f);
        Assert.Equal(0.7f, heavy.Node.Position.X, 0.01f);

        Wall(-1.9f, 0, 2, 20);
        // The crowd presses the hero against the wall; nobody ends up in it or in the other.
        Feeler other = Fighter(0.4f, 0.9f, 3);
        heavy.Walk = () => heavy.Node.Position += new Vector3(-0.1f, 0, 0);
        other.Walk = () => other.Node.Position += Space.Normalize(light.Node.Position - other.Node.Position) * 0.1f;
        for (int i = 0; i < 100; i++) {
            Steps(1);
            Assert.True(light.Node.Position.X > -0.42f, $"{light.Node.Position} is in the wall");
            Assert.True((light.Node.Position - heavy.Node.Position).Length() > 0.95f, "bodies overlap");
        }
    }

    [Fact]
    public void Those_who_land_on_one_place_part_step_by_step() {
        Feeler[] landed = [Fighter(0, 0), Fighter(0, 0), Fighter(0, 0)];
        foreach (var one in landed) one.Get<CapsuleCollider>()!.Enabled = false;
        Steps(1);
        foreach (var one in landed) one.Get<CapsuleCollider>()!.Enabled = true;
        for (int i = 0; i < 40; i++) {
            var before = Array.ConvertAll(landed, static one => one.Node.Position);
            Steps(1);
            Assert.All(landed.Zip(before), static move => Assert.InRange(Vector3.Distance(move.First.Node.Position, move.Second), 0, 0.25f));
        }
        var places = landed.Select(static one => one.Node.Position.X).Order().ToArray();
        Assert.All(places.Zip(places.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 0.99f, 1.2f));
    }

    [Theory]
    [InlineData(0.1f, 0.2f)]
    [InlineData(1.2f, -0.9f)]
    [InlineData(-1.6f, 1.3f)]
    public void Who_has_come_down_in_a_lake_leaves_it(float x, float z) {
        for (int column = -3; column <= 3; column++) {
            for (int row = -2; row <= 2; row++) Wall(column * 2, row * 2.34f, 2, 2.34f);
        }
        var fallen = Fighter(x, z);
        Steps(20);
        Assert.True(MathF.Abs(fallen.Node.Position.X) > 7 || MathF.Abs(fallen.Node.Position.Z) > 5.85f, $"{fallen.Node.Position}");
    }

    [Fact]
    public void An_impulse_carries_until_stopped_or_until_a_wall_takes_it() {
        var enemy = Fighter(0, 0, 1500);
        var body = enemy.Get<Body>()!;
        body.Push(new(45000, 0, 0));
        Steps(15);
        body.Stop();
        Steps(5);
        Assert.Equal(9, enemy.Node.Position.X, 0.01f);

        Wall(0, 4, 4, 2);
        enemy.Node.Position = default;
        Steps(1);
        body.Push(new(0, 0, 45000));
        Steps(15);
        Assert.Equal(2.5f, enemy.Node.Position.Z, 0.02f);
        Assert.Equal(Vector3.Zero, body.Velocity);

        body.Kinematic = true;
        body.Push(new(0, 0, -45000));
        Steps(5);
        Assert.Equal(2.5f, enemy.Node.Position.Z, 0.02f);
    }

    [Fact]
    public void A_lob_flies_its_exact_curve_while_code_carries_it_on() {
        var lob = Bullet(0, 0, Vector3.UnitZ, speed: 10);
        lob.Node.Position = default;
        var body = lob.Get<Body>()!;
        (body.FreeHeight, body.Mass, body.Velocity, body.Force) = (true, 2, new(0, 24, 0), new(0, -96, 0));
        Steps(25);
        Assert.Equal(6, lob.Node.Position.Y, 0.02f);
        Steps(25);
        Assert.Equal(0, lob.Node.Position.Y, 0.02f);
        Assert.Equal(10, lob.Node.Position.Z, 0.02f);
        Assert.Equal(9.8f, body.PreviousPosition.Z, 0.02f);
    }

    [Fact]
    public void Layers_decide_who_is_stopped_also_when_switched_in_a_fight() {
        Wall(0, 2, 30, 2, layer: 1);
        Layers.SetMeet(3, 1, true);
        Feeler walker = Fighter(0, 0), flier = Fighter(5, 0, layer: 2), enemy = Fighter(-5, 0, layer: 3);
        walker.Walk = () => walker.Node.Position += new Vector3(0, 0, 0.2f);
        flier.Walk = () => flier.Node.Position += new Vector3(0, 0, 0.2f);
        enemy.Walk = () => enemy.Node.Position += new Vector3(0, 0, 0.2f);
        Steps(40);
        Assert.Equal(0.5f, walker.Node.Position.Z, 0.02f);
        Assert.Equal(8, flier.Node.Position.Z, 0.02f);
        Layers.SetMeet(0, 1, false);
        Steps(40);
        Assert.Equal(8.5f, walker.Node.Position.Z, 0.02f);
        Assert.Equal(0.5f, enemy.Node.Position.Z, 0.02f);
        Assert.Equal(["begin wall", "end wall"], walker.Told);
    }

    [Fact]
    public void A_stretched_room_stretches_turned_walls() {
        var room = Template.FromText("<Node><BoxCollider at='-21 0 16' turn='0 90 0' scale='54 12 20' kind='Solid'/></Node>").Make();
        var wall = room.GetBelow<BoxCollider>()!;
        room.LocalScale = new(1, 1, 1.17f);
        Assert.Equal(63.18f, wall.Bounds.Extents.Z * 2, 0.01f);
        Assert.Equal(20, wall.Bounds.Extents.X * 2, 0.01f);

        var hero = Fighter(-9, 45);
        hero.Walk = () => hero.Node.Position += new Vector3(-0.3f, 0, 0);
        Steps(20);
        Assert.Equal(-10.5f, hero.Node.Position.X, 0.02f);
    }
}
