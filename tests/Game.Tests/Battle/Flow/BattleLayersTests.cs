namespace Lanternwood.Game.Tests;

// In here, or bullets of the same name come first.
using static BattleLayers;

[Collection("game")]
public sealed class BattleLayersTests {
    [Fact]
    public void Everyone_meets_whom_the_rules_let_them_meet() {
        BattleLayers.Init();
        Meets(Player, Default, Water, Brrier, Enemy, Fly, Area, IceArea, Event, Trap, BulletEnemy, BulletGhost, BulletRoom);
        Meets(Enemy, Default, Water, Brrier, Enemy, Player, Area, HeroArea, IceArea, BulletRoom, BattleLayers.BulletPlayer, BulletFlyPlayer, BulletGhost_Player);
        Meets(Fly, Default, Player, Shield, Area, HeroArea, IceArea, BulletRoom, BattleLayers.BulletPlayer, BulletFlyPlayer, BulletGhost_Player);
        Meets(Shadow);
        Assert.Equal(8448u, Layers.Mask("Enemy", "Fly"));
        Assert.Equal(1u << 31, Layers.Mask("nobody"));
    }

    private static void Meets(int layer, params int[] others) =>
        Assert.Equal(others.Order(), Enumerable.Range(0, 32).Where(other => Layers.Meet(layer, other)));
}
