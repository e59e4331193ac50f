using System.Numerics;

namespace Lanternwood.Engine.Tests;

public sealed class ContactTests : Room {
    [Theory]
    [InlineData(0, 0, -1)]       // right into the seam
    [InlineData(-1.1f, 1, -1)]   // aslant over it
    [InlineData(-1.3f, 1, -0.7f)]
    [InlineData(-2.2f, 3, -1)]
    public void A_bullet_turns_once_at_a_wall_of_boxes(float x, float wayX, float wayZ) {
        for (int i = -3; i <= 2; i++) Wall(i * 2 + 1, -1, 2, 2);
        var bullet = Bullet(x, 1.03f, new(wayX, 0, wayZ));
        var normal = Vector3.Zero;
        bullet.Begin = contact => {
            normal = contact.Normal;
            bullet.Node.Forward = Space.Reflect(bullet.Node.Forward, contact.Normal);
        };
        Steps(30);
        Assert.Equal(["begin wall", "end wall"], bullet.Told);
        Assert.Equal(Vector3.UnitZ, normal);
        Assert.Equal(Space.Normalize(new Vector3(wayX, 0, -wayZ)), bullet.Node.Forward, (a, b) => (a - b).Length() < 1e-4f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.07f)]
    [InlineData(0.31f)]
    public void A_bullet_comes_back_out_of_a_corner(float offset) {
        // Two walls that only touch, as barriers do.
        Wall(0, -1, 20, 2);
        Wall(11, 4, 2, 8);
        var bullet = Bullet(7 + offset, 3, new(1, 0, -1));
        bullet.Begin = contact => bullet.Node.Forward = Space.Reflect(bullet.Node.Forward, contact.Normal);
        Steps(20);
        Assert.Equal(2, bullet.Told.Count(t => t == "begin wall"));
        Assert.Equal(Space.Normalize(new Vector3(-1, 0, 1)), bullet.Node.Forward, (a, b) => (a - b).Length() < 1e-4f);
        Assert.True(bullet.Node.Position is { X: < 9, Z: > 1 });
    }

    [Fact]
    public void A_bullet_passes_a_fighter_and_both_are_told_once() {
        var enemy = Fighter(0, 3);
        var bullet = Bullet(0.1f, 0, Vector3.UnitZ, speed: 45);
        Steps(10);
        Assert.Equal(["begin fighter", "end fighter"], bullet.Told);
        Assert.Equal(["begin bullet", "end bullet"], enemy.Told);
        Assert.Equal(new(0, 0, 3), enemy.Node.Position);
        Assert.Equal(9, bullet.Node.Position.Z, 0.01f);
    }

    [Fact]
    public void Whoever_is_gone_after_the_first_hit_hits_nobody_else() {
        Feeler near = Fighter(0, 1.0f), far = Fighter(0, 1.4f);
        near.Get<Body>()!.Kinematic = far.Get<Body>()!.Kinematic = true;
        var bullet = Bullet(0, -0.1f, Vector3.UnitZ, speed: 45);
        bullet.Begin = _ => bullet.Node.Active = false;
        Steps(3);
        Assert.Equal(["begin fighter"], bullet.Told);
        Assert.DoesNotContain("begin bullet", far.Told);

        // Used again at once, it is a new bullet.
        bullet.Node.Position = new(0, 1, -0.1f);
        bullet.Begin = _ => bullet.Node.Destroy();
        bullet.Node.Active = true;
        Steps(3);
        Assert.Equal(2, bullet.Told.Count);
        Assert.Empty(Lines);
    }

    [Fact]
    public void An_area_switched_on_over_the_hero_enters_a_step_later_and_hits_by_its_clock() {
        Fighter(0, 0);
        var area = Area(0.5f, 0, 1);
        var trigger = area.Get<SphereCollider>()!;
        trigger.Enabled = false;
        int hits = 0;
        float next = 0;
        area.Stay = () => {
            if (Time.Now < next) return;
            hits++;
            next = Time.Now + 0.999f;
        };
        Steps(2);
        trigger.Enabled = true;
        Assert.Empty(area.Told);
        Steps(1);
        Assert.Equal(["enter fighter"], area.Told);
        Steps(124);
        Assert.Equal(3, hits);
    }

    [Fact]
    public void The_other_side_hears_the_end_of_what_was_switched_off() {
        Feeler hero = Fighter(0, 0), area = Area(0, 0, 1);
        Steps(3);
        area.Get<SphereCollider>()!.Enabled = false;
        Steps(1);
        area.Get<SphereCollider>()!.Enabled = true;
        Steps(1);
        area.Node.Destroy();
        Steps(1);
        Assert.Equal(["enter area", "exit area", "enter area", "exit area"], hero.Told);
        Assert.Equal(["enter fighter", "enter fighter"], area.Told);
    }

    [Fact]
    public void Areas_without_bodies_meet_and_a_changed_kind_is_a_new_meeting() {
        Feeler oil = Area(0, 0, 1), fire = Area(1.5f, 0, 1);
        Steps(2);
        Assert.Equal(["enter area"], oil.Told);
        Assert.Equal(["enter area"], fire.Told);
        fire.Get<SphereCollider>()!.Kind = ColliderKind.Solid;
        Steps(1);
        Assert.Equal(["enter area", "exit area", "enter area"], oil.Told);
    }
}
