namespace Lanternwood.Game.Tests;

public sealed class BulletTests : ShootingRange {
    [Theory]
    [InlineData("BulletEnemy", 13.9f, 0, true)]
    [InlineData("BulletEnemy", 14.1f, 0, false)]
    [InlineData("BulletEnemy", 0, -10.1f, false)]
    [InlineData("BulletEnemy", 0, 160.5f, false)]
    [InlineData("BulletGhost", 50, 0, true)]
    public void Ends_outside_the_room_unless_it_is_a_ghost(string layer, float x, float z, bool lives) {
        Shot("A", "BulletBase", layer, "speed=\"0\"");
        var bullet = Take("A", new(x, 1, z));
        bullet.Init();
        Frames(2);
        Assert.Equal(lives, bullet.Node.Active);
    }

    [Fact]
    public void Time_ends_it_with_its_hit_if_asked_and_the_pool_gives_it_back_as_it_was() {
        Shot("A", "BulletBase", "BulletEnemy", "speed=\"4\"", "<lifeTime baseValue=\"0.5\"/>");
        var bullet = Take("A", new(0, 1, 0));
        int hits = 0;
        bullet.onHit += () => hits++;
        bullet.callOnHit = true;
        bullet.speed = 8;
        bullet.catapultWallMax = 3;
        bullet.Node.Layer = BattleLayers.BulletGhost;
        bullet.Init();
        Frames(25);
        Assert.Equal((true, 0), (bullet.Node.Active, hits));
        Assert.Equal(4, bullet.Node.Position.Z, 0.17f);
        Frames(2);
        Assert.Equal((false, 1), (bullet.Node.Active, hits));
        Assert.Same(bullet, Take("A"));
        Assert.Equal((4, 0, BattleLayers.BulletEnemy, false), (bullet.speed, bullet.catapultWallMax, bullet.Node.Layer, bullet.callOnHit));
        Assert.Null(bullet.onHit);
    }

    [Fact]
    public void Boomerang_hovers_comes_home_and_flies_out_again() {
        Shot("A", "BulletBase", "BulletEnemy", "speed=\"10\"", "<lifeTime baseValue=\"3\"/><regainInfo regainTime=\"0.5\" farthestDelayTime=\"0.3\"><canRegain baseValue=\"true\"/></regainInfo>");
        var shooter = Fighter();
        var bullet = Throw();
        Frames(30);
        float far = bullet.Node.Position.Z;
        Assert.Equal(5, far, 0.3f);
        Frames(9);
        Assert.Equal(far, bullet.Node.Position.Z);
        Frames(15);
        Assert.True(bullet.Node.Active && bullet.Node.Position.Z < far - 2);
        Frames(15);
        Assert.False(bullet.Node.Active);
        // One that runs out of time on its way home must not remember that way.
        bullet = Throw();
        bullet.lifeTime.finalValue = 1;
        Frames(60);
        Assert.False(bullet.Node.Active);
        bullet = Throw();
        Frames(10);
        Assert.Equal(2, bullet.Node.Position.Z, 0.3f);

        BulletBase Throw() {
            var thrown = Take("A", new(0, 0, 0));
            thrown.finalDamageInfo = new(1, shooter);
            thrown.Init();
            return thrown;
        }
    }

    [Fact]
    public void A_weaving_shot_swings_to_both_sides_of_its_course() {
        Shot("A", "BulletBase", "BulletEnemy", "speed=\"10\"");
        var bullet = Take("A");
        bullet.Node.Add<OffsetTimeBullet>(static weave => (weave.maxOffset, weave.speed) = (0.1f, 0.5f));
        bullet.Init();
        var places = new List<float>();
        for (int i = 0; i < 80; i++) {
            Frames(1);
            places.Add(bullet.Node.Position.X);
        }
        Assert.InRange(places.Min(), -0.6f, -0.4f);
        Assert.InRange(places.Max(), 0.4f, 0.7f);
    }

    [Fact]
    public void Heros_shot_loses_strength_at_walls_and_ends_at_the_last() {
        Shot("A", "BulletPlayer", "BulletPlayer", "speed=\"20\"");
        Skill(Skill_Type.CATAPULT_WALL, 0.8f);
        Wall(new(0, 0, 6), new(20, 4, 2));
        Wall(new(0, 0, -2), new(20, 4, 2));
        var bullet = Take("A", new(0, 1, 2));
        bullet.finalDamageInfo = new(100, Friend(10, new(9, 0, 2)));
        bullet.catapultWallMax = 2;
        bullet.Init();
        var seen = new List<int>();
        for (int i = 0; i < 60 && bullet.Node.Active; i++) {
            Assert.InRange(Renderer.Seen(bullet.Node).Z, -0.95f, 4.95f);
            Frames(1);
            if (seen.LastOrDefault() != bullet.finalDamageInfo.damage) seen.Add(bullet.finalDamageInfo.damage);
        }
        Assert.Equal([100, 80, 64], seen);
        Assert.False(bullet.Node.Active);
    }

    [Fact]
    public void Enemys_shot_hurts_the_hero_unless_a_shield_is_between() {
        Shot("A", "BulletBase", "BulletEnemy");
        var hero = Friend(100, new(0, 0, 5));
        Fire();
        Assert.Equal(90, hero.currentHp);
        Wall(new(0, 0, 3), new(4, 4, 0.5f), BattleLayers.Shield);
        Fire();
        Assert.Equal(90, hero.currentHp);

        static void Fire() {
            var bullet = Take("A", new(0, 1, 0));
            bullet.finalDamageInfo = new(10);
            bullet.catapultWallMax = 1;
            bullet.Init();
            Frames(20);
            Assert.False(bullet.Node.Active);
        }
    }

    [Fact]
    public void Splits_to_all_sides_for_its_generations() {
        Shot("A", "BulletBase", "BulletEnemy", "speed=\"10\"");
        Shot("Child", "BulletBase", "BulletEnemy", "splitBulletName=\"Child\"");
        var bullet = Take("A", new(0, 1, 50));
        bullet.splitBulletName = "Child";
        bullet.finalDamageInfo = new(100);
        bullet.Init();
        bullet.Split(3, 0.5f, 2, 0.4f);
        Assert.False(bullet.Node.Active);
        Assert.Equal([(90, 50, 10), (210, 50, 10), (330, 50, 10)], Living().Select(b => ((int)MathF.Round(b.Node.Euler.Y), b.finalDamageInfo.damage, (int)b.speed)));
        Assert.All(Living(), static b => Assert.False(b.collider!.Enabled));
        Frames(8);
        Assert.All(Living(), static b => Assert.True(b.collider!.Enabled));
        Frames(14);
        Assert.Equal(9, Living().Count);
        Assert.All(Living(), static b => Assert.Equal(25, b.finalDamageInfo.damage));
        Frames(30);
        Assert.Equal(9, Living().Count);

        static List<BulletBase> Living() => Node.AllInScene<BulletBase>();
    }

    // Skills of the run: what passes through, what jumps on.
    [Theory]
    [InlineData(0, 0, new[] { 900, 1000, 1000 })]
    [InlineData(0.8f, 0, new[] { 900, 920, 936 })]
    [InlineData(0, 1, new[] { 900, 1000, 950 })]
    public void Heros_shot_goes_on_as_skills_let_it(float pierce, int jumps, int[] left) {
        Shot("A", "BulletPlayer", "BulletPlayer");
        Skill(Skill_Type.CATAPULT_ENEMY, 0.5f);
        SkillManager.instance.maxCatapultEnemy = jumps;
        // With jumps the third one stands nearer to the first than the second does.
        Dummy[] enemies = [Fighter(1000, new(0, 0, 4)), Fighter(1000, new(0, 0, 12)), Fighter(1000, jumps > 0 ? new(5, 0, 4) : new(0, 0, 16))];
        foreach (var enemy in enemies) enemy.Node.Get<Body>()!.Mass = 0;
        EnemyManager.instance.enemyList = [.. enemies.Select(static e => e.Node.Add<CharacterEnemy>(static c => c.Enabled = false))];
        var bullet = Take("A", new(0, 1, 0));
        bullet.finalDamageInfo = new(100);
        bullet.Init();
        bullet.penetratScale = pierce;
        Frames(60);
        Assert.Equal(left, enemies.Select(static e => e.currentHp));
    }

    [Fact]
    public void Lob_comes_down_where_it_was_aimed_and_sets_off_all_its_blasts() {
        Kind("Blast", """<ExplosionBase layer="Area" aliveTime="1"/>""");
        Kind("Patch", """<ExplosionBase layer="Area" aliveTime="1"/>""");
        Shot("A", "BulletHigh", "BulletGhost", "speed=\"10\" isPointTarget=\"true\" isExplosion=\"true\" explosionPrb=\"Bullet/Blast\"");
        var shooter = Fighter(100, new(0, 0, -5));
        shooter.damageValueInfo.finalValue = 50;
        var bullet = (BulletHigh)Take("A");
        bullet.target = new(6, 0, 8);
        bullet.finalDamageInfo = new(70, shooter);
        bullet.Init();
        bullet.AddExplosion(Templates.Load("Bullet/Patch")!, new(0.5f, 3));
        Assert.Equal(48, bullet.g, 0.01f);
        Frames(25);
        Assert.Equal(6, bullet.Node.Position.Y, 0.05f);
        Frames(24);
        Assert.True(bullet.Node.Active);
        Frames(3);
        Assert.False(bullet.Node.Active);
        Assert.Equal(["Blast", "Patch"], bullet.existExplosion.Select(static e => e.Node.Name));
        Assert.Equal([70, 25], bullet.existExplosion.Select(static e => e.FinalDamageInfo.damage));
        Assert.Equal(3, bullet.existExplosion[1].aliveTime);
        Assert.All(bullet.existExplosion, static e => Assert.True(Vector3.Distance(e.Node.Position, new(6, 0.1f, 8)) < 0.01f));
    }

    [Fact]
    public void Shot_shows_what_the_run_owns() {
        Shot("A", "BulletBase", "BulletPlayer", inside: """
            <Node><has><MeshView/></has></Node><Trail/>
            <skillMaterials><a skill="PENETRAT" material="#FF0000" startColor="#00FF00"/></skillMaterials>
            <propMaterials><a prop="替身玩偶" material="#0000FF"/></propMaterials>
            """);
        var bullet = Take("A");
        Assert.Equal(Color.Clear, bullet.meshRenderer!.Material.Tint);
        SkillManager.instance.skillTypeDataDic[Skill_Type.PENETRAT] = new();
        Assert.Equal((new Color(1, 0, 0), new Color(0, 1, 0)), Again());
        PropManager.instance.propList[Prop_Item.替身玩偶] = 1;
        Assert.Equal(new Color(0, 0, 1), Again().Mesh);

        (Color Mesh, Color Trail) Again() {
            ObjectPool.GetInstance().RecycleObj(bullet.Node);
            Take("A");
            return (bullet.meshRenderer.Material.Tint, bullet.tRenderer!.StartColor);
        }
    }
}
