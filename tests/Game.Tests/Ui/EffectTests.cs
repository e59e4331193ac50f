namespace Lanternwood.Game.Tests;

public sealed class EffectTests : GameWorld {
    public EffectTests() {
        UseShippedContent();
        BattleLayers.Init();
        ObjectPool.Init();
        new Node().Add<ParticleManager>();
    }

    [Fact]
    public void Every_kind_of_hit_bullet_and_state_has_its_effect() {
        var fighter = new Node();
        foreach (var kind in Enum.GetValues<HitType>()) ParticleManager.PlayParticle_EnemySelf(kind, fighter);
        Assert.Equal(Enum.GetValues<HitType>().Length, fighter.Children.Count);
        Assert.All(Enum.GetValues<BulletEffectType>(), k => Assert.NotNull(ParticleManager.PlayParticle_BulletHit(k, Vector3.One)));
        Assert.All(Enum.GetValues<NpcEffectType>(), k => Assert.NotNull(ParticleManager.PlayParticle_EnemySelf(k, fighter)));
        Assert.Empty(Lines);
    }

    [Fact]
    public void Every_straight_shot_of_an_enemy_has_an_effect_of_its_own_where_it_ends() {
        StaticGroup<PrefabInfo>.Reload();
        var shots = StaticGroup<PrefabInfo>.Infos.Values.Where(static row => Templates.Load(row.path)?.Tree is { Layer: BattleLayers.BulletEnemy }).ToList();
        Assert.Contains(shots, static shot => shot.name == "Fork");
        Assert.Empty(shots.Where(static shot => !Enum.IsDefined(typeof(BulletEffectType), shot.name)).Select(static shot => shot.name));
    }

    [Fact]
    public void An_unknown_effect_is_named() {
        ExpectErrors("fx_nothing");
        Assert.Null(ParticleManager.PlayParticleBySelf("fx_nothing", new Node()));
        Assert.Equal("找不到fx_nothing", Assert.Single(Lines));
    }

    [Fact]
    public void A_fighter_keeps_its_effects_and_free_ones_go_back() {
        var fighter = new Node();
        for (int i = 0; i < 20; i++) {
            ParticleManager.PlayParticle_EnemySelf(HitType.Stone, fighter);
            Frames(5);
        }
        Assert.Equal(2, fighter.Children.Count);
        var free = ParticleManager.PlayParticle_BulletHit(BulletEffectType.Bullet4, new(1, 2, 3))!;
        Assert.Equal(new(1, 2, 3), free.Position);
        Frames(60);
        Assert.False(free.Active);
        Assert.Same(free, ParticleManager.PlayParticle_BulletHit(BulletEffectType.Bullet4, Vector3.Zero));
    }
}
