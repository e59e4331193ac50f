using System.Numerics;

namespace Lanternwood.Engine.Tests;

/// <summary>Long random fights in a closed room with boxes side by side, where any small hole shows in time.</summary>
public sealed class CrowdTests : Room {
    private readonly List<BoxCollider> boxes = [];

    private void Build(ulong seed) {
        Loop.Init(Resources.Locate(), seed);
        Layers.SetMeet(0, 0, true);
        Layers.SetMeet(0, 1, true);
        boxes.Clear();
        foreach (var (x, z, width, depth) in ((float, float, float, float)[])[(-21, 16, 20, 60), (21, 16, 20, 60), (0, -11.17f, 46, 20), (0, 50, 46, 20)])
            boxes.Add(Wall(x, z, width, depth));
        for (int i = 0; i < 50; i++) boxes.Add(Wall(Rng.Game.Below(0, 11) * 2 - 10, Rng.Game.Below(0, 17) * 2.34f, 2, 2.34f));
    }

    private Vector3 FreePlace(float margin) {
        while (true) {
            var place = new Vector3(Rng.Game.Range(-10, 10), 0, Rng.Game.Range(0, 37));
            if (boxes.TrueForAll(b => Depth(b, place) < -margin)) return place;
        }
    }

    /// <summary>How deep a point is in a box.</summary>
    private static float Depth(BoxCollider box, Vector3 at) {
        var inside = box.Bounds.Extents - Vector3.Abs(at - box.Bounds.Center);
        return MathF.Min(inside.X, inside.Z);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Bullets_never_bounce_out_of_the_room_or_into_a_box(ulong seed) {
        Build(seed);
        var bullets = new (Feeler Bullet, int StepsInside)[100];
        for (int i = 0; i < bullets.Length; i++) {
            var place = FreePlace(0.3f);
            var bullet = Bullet(place.X, place.Z, Vector3.Transform(Vector3.UnitZ, Space.Yaw(Rng.Game.Range(0, 360))), Rng.Game.Range(5, 45));
            bullet.Node.Layer = 1;
            bullet.Begin = contact => bullet.Node.Forward = Space.Reflect(bullet.Node.Forward, contact.Normal);
            bullets[i].Bullet = bullet;
        }
        for (int i = 0; i < 500; i++) {
            Steps(1);
            foreach (ref var one in bullets.AsSpan()) {
                var at = one.Bullet.Node.Position;
                // It turns with the step that went in, and is out again some steps later.
                one.StepsInside = boxes.TrueForAll(b => Depth(b, at) < 0) ? 0 : one.StepsInside + 1;
                Assert.True(one.StepsInside < 6, $"step {i}: {at}");
            }
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_crowd_never_ends_up_in_a_wall_and_a_fight_repeats_exactly(ulong seed) {
        var places = Fight(seed);
        Assert.Equal(places, Fight(seed));
    }

    private List<Vector3> Fight(ulong seed) {
        Build(seed);
        var crowd = new List<Feeler>();
        for (int i = 0; i < 30; i++) {
            var place = FreePlace(0.5f);
            var one = Fighter(place.X, place.Z, Rng.Game.Range(1, 5));
            var way = Vector3.Zero;
            one.Walk = () => {
                if (Rng.Game.Chance(0.05f)) way = Vector3.Transform(Vector3.UnitZ, Space.Yaw(Rng.Game.Range(0, 360))) * Rng.Game.Range(0, Rng.Game.Chance(0.1f) ? 1 : 0.2f);
                one.Node.Position += way;
            };
            crowd.Add(one);
        }
        for (int i = 0; i < 500; i++) {
            Steps(1);
            foreach (var one in crowd) Assert.True(boxes.TrueForAll(b => Depth(b, one.Node.Position) < -0.33f), $"step {i}: {one.Node.Position}");
        }
        return [.. crowd.Select(one => one.Node.Position)];
    }
}
