namespace Lanternwood.Game.Tests;

public sealed class ExplosionTests : ShootingRange {
    private static void Area(string name, string attributes) =>
        Kind(name, $"""<ExplosionBase layer="Area" {attributes}><has><SphereCollider radius="2" kind="Trigger"/></has><Particles loop="true"/></ExplosionBase>""");

    private static ExplosionBase SetOff(string name, CharacterBase? source, Vector3 at = default) {
        var area = ObjectPool.GetInstance().GetObj(name, at, Quaternion.Identity)!.Get<ExplosionBase>()!;
        area.FinalDamageInfo = new(10, source);
        return area;
    }

    /// <summary>Seconds at which a fighter is hurt from now on, in tenths.</summary>
    private static List<int> Hurts(CharacterBase fighter, int steps) {
        var moments = new List<int>();
        for (int i = 0, health = fighter.currentHp; i < steps; i++) {
            Frames(1);
            if (fighter.currentHp < health) moments.Add((i + 1) / 5);
            health = fighter.currentHp;
        }
        return moments;
    }

    [Theory]
    [InlineData("an enemy's blast hits at once, then after each rest", "damageCd=\"1\"", false, new[] { 0, 0, 10, 20 })]
    [InlineData("fire of the hero's burns only after a rest", "damageCd=\"1\" elementAttribute=\"FIRE\"", true, new[] { 10, 20 })]
    [InlineData("a blast of the hero's hits who comes in", "damageCd=\"1\"", true, new[] { 0 })]
    [InlineData("a zone that slows does not hurt", "explosionBaseType=\"SpeedDown\"", false, new int[0])]
    public void Hits(string what, string attributes, bool byHero, int[] moments) {
        Area("Area", "aliveTime=\"2.5\" " + attributes);
        var victim = byHero ? Fighter(1000) : Friend(1000, default);
        victim.Node.Get<Body>()!.Mass = 0;
        SetOff("Area", byHero ? Friend(10, new(30, 0, 0)) : null);
        Assert.Equal((what, string.Join(' ', moments)), (what, string.Join(' ', Hurts(victim, 150))));
    }

    [Fact]
    public void Poison_cloud_poisons_again_and_again() {
        Area("Cloud", "aliveTime=\"4\" elementAttribute=\"POISON\" additionEffectCD=\"3\"");
        var victim = Friend(1000, default);
        SetOff("Cloud", null);
        Frames(5);
        Assert.True(victim.ContainsBuff(AdditionType.Poison, out int index));
        Assert.Equal(0.1f, victim.buffs[index].damageScaleAndDuration.damageScale);
        victim.StopPersistentBuff(AdditionType.Poison);
        Frames(140);
        Assert.False(victim.ContainsBuff(AdditionType.Poison));
        Frames(10);
        Assert.True(victim.ContainsBuff(AdditionType.Poison));
    }

    [Fact]
    public void Slow_ends_with_its_area() {
        Area("Mud", "aliveTime=\"1\" explosionBaseType=\"SpeedDown\" speedDown=\"3\"");
        var victim = Friend(1000, default);
        var mud = SetOff("Mud", null);
        Frames(10);
        Assert.False(victim.TrySetSpeedDown(new() { speedDown = 2, from = victim.Node }));
        Frames(45);
        Assert.False(mud.Node.Active);
        Assert.False(victim.TryClearSpeedDown(mud.Node));
    }

    [Fact]
    public void Oil_catches_fire() {
        Area("Oil", "aliveTime=\"9\" tag=\"Oil\" explosionBaseType=\"SpeedDown\"");
        Area("ExplosionBurning", "aliveTime=\"2\" elementAttribute=\"FIRE\"");
        var oil = SetOff("Oil", null, new(1, 0, 1));
        Frames(5);
        new Node("Torch") { Tag = "Burning", Layer = BattleLayers.Area, Position = new(1, 0, 2) }.Add<SphereCollider>(static s => s.Kind = ColliderKind.Trigger);
        Frames(3);
        var fire = Assert.Single(Node.AllInScene<ExplosionBase>());
        Assert.Equal(("ExplosionBurning", "Player", 10, oil.Node.Position), (fire.Node.Name, fire.toTag, fire.FinalDamageInfo.damage, fire.Node.Position));
    }

    [Fact]
    public void A_bolt_ends_where_its_target_was() {
        var target = new Node("target") { Position = new(3, 0, 9) };
        var bolt = ObjectPool.GetInstance().GetObj("ThunderLight")!.Get<UVChainLightning>()!;
        bolt.Join(new("start") { Position = new(0, 0, 9) }, target);
        Frames(1);
        var end = bolt.Get<Line>()!.Points[^1];
        target.Active = false;
        target.Position = new(-3, 0, 20);
        Frames(1);
        Assert.Equal(end, bolt.Get<Line>()!.Points[^1]);
        target.Destroy();
        Frames(1);
        Assert.Equal(end, bolt.Get<Line>()!.Points[^1]);

        bolt = ObjectPool.GetInstance().GetObj("ThunderLight")!.Get<UVChainLightning>()!;
        bolt.Join(new("start"), new("hidden") { Active = false });
        Frames(1);
        Assert.Empty(bolt.Get<Line>()!.Points);
    }
}
