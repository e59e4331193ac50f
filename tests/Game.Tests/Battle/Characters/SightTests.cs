namespace Lanternwood.Game.Tests;

/// <summary>The hero and what threatens him are seen wherever they are.</summary>
public sealed class SightTests : HeroArena {
    public SightTests() => new Node("camera") { Euler = new(58.7f, 0, 0) }.Add<Camera>();

    [Theory]
    [InlineData(0, -2, true)]
    [InlineData(0, 2, false)]
    [InlineData(4, -2, false)]
    [InlineData(0, -9, false)]
    public void The_hero_shows_through_an_enemy_in_front_of_him(float x, float z, bool shows) {
        hero.Node.Position = new(0, 0, 12);
        Target(x, 12 + z);
        Frames(2);
        Assert.Equal(shows, hero.mesh!.Material.ShowsThrough);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(-1, false)]
    [InlineData(9, false)]
    public void A_shot_from_behind_shows_over_the_hero_and_his_health(float z, bool shows) {
        var shot = Templates.Load("Bullet/EnemyShot")!.Make();
        shot.Position = hero.Node.Position + new Vector3(0, 1, z);
        shot.Get<BulletBase>()!.Init();
        Frames(1);
        Assert.Equal(shows, shot.Find("over")!.Active);
    }
}
