using System.Numerics;

namespace Lanternwood.Engine.Tests;

public sealed class CastTests : Room {
    private const uint All = uint.MaxValue;

    [Fact]
    public void An_aim_bounces_from_wall_to_wall() {
        Wall(6, 10, 2, 40);
        Wall(0, 13, 40, 2);
        Vector3 from = new(0, 1, 0), way = new(1, 0, 1);
        foreach (var corner in (Vector3[])[new(5, 1, 5), new(-2, 1, 12)]) {
            Assert.True(Physics.Ray(from, way, float.PositiveInfinity, All, out var hit));
            Assert.Equal(corner, hit.Point, (a, b) => (a - b).Length() < 1e-3f);
            from = hit.Point;
            way = Space.Reflect(way, hit.Normal);
        }
        Assert.False(Physics.Ray(from, way, 100, All, out _));
    }

    [Fact]
    public void A_cast_from_inside_counts_only_when_asked_for() {
        var enemy = Fighter(0, 0);
        Vector3 from = new(0.2f, 1, 0);
        Assert.False(Physics.Ray(from, Vector3.UnitX, 5, All, out _));
        Assert.True(Physics.Ray(from, Vector3.UnitX, 5, All, out var hit, inside: true));
        Assert.Equal(0, hit.Distance);

        // Moves and switches count at once.
        enemy.Node.Position = new(3, 0, 0.6f);
        Assert.False(Physics.Ray(from, Vector3.UnitX, 5, All, out _));
        Assert.True(Physics.Ball(from, 0.3f, Vector3.UnitX, 5, All, out hit));
        Assert.Equal(2.8f - MathF.Sqrt(0.8f * 0.8f - 0.6f * 0.6f), hit.Distance, 1e-3f);
        Assert.False(Physics.Ball(from, 0.3f, Vector3.UnitX, 5, 1 << 5, out _));
        enemy.Node.Layer = 5;
        Assert.True(Physics.Ball(from, 0.3f, Vector3.UnitX, 5, 1 << 5, out _));
        enemy.Get<CapsuleCollider>()!.Enabled = false;
        Assert.False(Physics.Ball(from, 0.3f, Vector3.UnitX, 5, All, out _));
    }

    [Fact]
    public void Rays_see_heights_and_all_hits_come_near_to_far() {
        Wall(0, 8, 2, 2).Size = new(2, 2, 2);
        Wall(0, 3, 2, 2).Size = new(2, 2, 2);
        Area(0, 5.5f, 1);
        var hits = new List<Hit>();
        Physics.RayAll(new(0, 1, 0), Vector3.UnitZ, 20, All, hits);
        Assert.Equal([2, 4.5f, 7], hits.Select(h => h.Distance));
        Physics.RayAll(new(0, 1.1f, 0), Vector3.UnitZ, 20, All, hits);
        Assert.Empty(hits);
        Assert.True(Physics.Ray(new(0, 3, 1), new(0, -1, 1), 20, All, out var hit));
        Assert.Equal(Vector3.UnitY, hit.Normal);
    }

    [Fact]
    public void A_full_fan_finds_each_in_reach_once() {
        Feeler near = Fighter(0, 2), far = Fighter(-4, 0);
        for (int i = 0; i < 38; i++) Fighter(6 + i * 0.1f, 6);
        var found = new List<Collider>();
        Physics.Fan(new(0, 1, 0), Quaternion.Identity, 180, 270, 5, All, found);
        Assert.Equal([far.Node, near.Node], found.Select(c => c.Node));
    }
}
