namespace Lanternwood.Game.Tests;

/// <summary>Patterns called by hand on enemies that do nothing by themselves.</summary>
public sealed class PatternTests : EnemyArena {
    private CharacterEnemy Puppet(float z = 10, Action<EnemyData>? setUp = null) {
        var enemy = Enemy(Row(row => setUp?.Invoke(row)), z);
        enemy.bulletPrb = Templates.Load("Bullet/Bullet1");
        Frames(30);
        enemy.FSMAI.Enabled = false;
        return enemy;
    }

    private static List<BulletBase> Bullets => Node.AllInScene<BulletBase>().FindAll(static b => b.Active);
    private int Lost => hero.maxHp - hero.currentHp;

    /// <summary>Where strikes are placed within so many steps.</summary>
    private static List<Vector3> Strikes(int steps) {
        var seen = new HashSet<(Vector3 Place, float Time)>();
        for (int i = 0; i <= steps; i++) {
            seen.UnionWith(Node.AllInScene<StrikeBall>().Where(static s => s.Active).Select(static s => (s.Node.Position, s.spawnTime)));
            Frames(1);
        }
        return [.. seen.Select(static s => s.Place)];
    }

    [Theory]
    [InlineData(50, 10)]
    [InlineData(10, 4)]
    public void A_charge_fires_its_follow_up_also_when_it_is_cut_short(int steps, float distance) {
        var enemy = Puppet(z: 25);
        var start = enemy.Node.Position;
        enemy.AtkSprint("20_0.5_ContinuousShot_101011");
        Frames(Math.Min(steps, 25));
        enemy.Stop();
        Assert.Equal(distance, Vector3.Distance(start, enemy.Node.Position), 0.5f);
        Assert.Equal(4, Bullets.Count);
    }

    [Fact]
    public void A_stun_ends_a_scripted_charge() {
        var enemy = Puppet();
        enemy.SetIsSprint(true);
        enemy.Vertigo(1);
        Assert.False(enemy.isSprint);
    }

    [Fact]
    public void A_vanished_enemy_is_not_frozen_before_it_comes_back() {
        var enemy = Puppet();
        enemy.skillSystemVersion = ScriptVersion.Beta;
        enemy.Disable();
        enemy.AddTimePot(0.2f, enemy.Appear);
        enemy.Freeze(1);
        Frames(20);
        Assert.True(enemy.collider.Enabled && enemy.model!.Active);
    }

    [Fact]
    public void A_vanished_enemy_takes_its_flames_along() {
        var enemy = Puppet();
        var flames = new Node("flames", enemy.Node);
        enemy.PersistentBuff(new(AdditionType.Fire, 0, 10) { particle = flames });
        enemy.CantSelect();
        Assert.False(flames.Active);
        enemy.Appear();
        Assert.True(flames.Active);
    }

    [Fact]
    public void A_comet_comes_down_where_its_mark_lies() {
        Puppet().SummonStrike("6_1_Hail");
        Frames(45);
        var comet = Assert.Single(Bullets, b => Vector3.Distance(b.Node.Find("mark")!.Position, hero.Node.Position) < 1.5f);
        // Of a volley only some are heard.
        Assert.Equal((6, 2, 0), (Bullets.Count, Bullets.Count(static b => b.onHit is not null), Lost));
        Frames(50);
        Assert.True(!comet.Active && Lost > 0);
    }

    [Fact]
    public void Oil_harms_only_once_something_burning_has_touched_it() {
        var enemy = Puppet();
        ObjectPool.GetInstance().GetObj("Oil", hero.Node.Position, Quaternion.Identity)!.Get<ExplosionBase>()!.FinalDamageInfo = enemy.GetDamage();
        Frames(30);
        Assert.Equal(0, Lost);
        enemy.ChangeBulletSpeed(45);
        enemy.FireToTarget("Ember", 0, 0);
        Frames(30);
        Assert.True(Lost > 0);
    }

    [Fact]
    public void Strikes_that_still_wait_go_with_their_room() {
        Puppet().SummonStrike("6_1_StrikeAtk");
        MapManager.instance.ClearTrash();
        Assert.Empty(Strikes(steps: 1));
    }

    [Fact]
    public void A_bouncing_charge_turns_at_the_wall() {
        var enemy = Puppet();
        enemy.Node.Forward = new(1, 0, 0.3f);
        enemy.AtkCatapultSprint("20_1_1");
        Frames(40);
        Assert.True(enemy.isSprint && enemy.Node.Forward.X < 0);
        Frames(60);
        Assert.False(enemy.isSprint);
    }

    [Fact]
    public void Aiming_follows_the_hero_but_not_in_its_last_moment() {
        var enemy = Puppet();
        enemy.FSMAI.curStatus = FSMStatus.BeAtk;
        enemy.AtkAim("1_DesignationFire_(0)_0_4097_15_-15");
        hero.Node.Position = new(5, 0, 0);
        Frames(30);
        Assert.Equal(3, enemy.lrs.Count(static l => l.Node.Active && l.Points.Count == 2));
        Frames(10);
        hero.Node.Position = new(-5, 0, 0);
        Frames(9);
        Assert.Empty(Bullets);
        Assert.DoesNotContain(enemy.lrs, static l => l.Node.Active);
        Frames(3);
        Assert.True(Assert.Single(Bullets).Node.Forward.X > 0.3f);
    }

    [Theory]
    [InlineData(-5)]
    [InlineData(5)]
    public void FireToTarget_turns_to_the_side_the_hero_is_on(float x) {
        var enemy = Puppet();
        enemy.Node.Forward = -Vector3.UnitZ;
        hero.Node.Position = new(x, 0, 0);
        enemy.FireToTarget("Bullet1", 0, 0);
        Assert.Equal(0, Space.Angle(Assert.Single(Bullets).Node.Forward, hero.Node.Position - enemy.Node.Position), 1f);
    }

    [Theory]
    [InlineData("RangeAttack", "45_11", true)]
    [InlineData("RangeAttack", "45_8", false)]
    [InlineData("RotateAttack", "0.5_11_0_true", true)]
    [InlineData("RotateAttack", "0.5_11_0_false", false)]
    [InlineData("LaserShootter", "-40_180_4_Player_1_60", true)]
    [InlineData("LaserShootter", "-40_180_4_Player_1_0", false)]
    public void Areas_hurt_a_hero_who_is_in_them(string pattern, string text, bool hurts) {
        var enemy = Puppet();
        enemy.Node.Send(pattern, text);
        Frames(60);
        Assert.Equal(hurts, Lost > 0);
        Assert.DoesNotContain(enemy.lasers, static l => l.Node.Active);
    }

    [Fact]
    public void Circling_the_room_ends_in_the_near_left_corner_and_stops_the_spin() {
        var enemy = Puppet(setUp: static row => row.moveType = EnemyMove_Type.Fly);
        // The empty room has opened its gate.
        LevelFloor.instance.wallParent!.Find("upwall_m")!.Active = true;
        enemy.RotateAttack("99_1_0_false");
        enemy.MoveAround("30_1");
        Assert.True(enemy.isUnMove);
        Frames(400);
        Assert.False(enemy.isUnMove || enemy.tDic.ContainsKey("RotateAttackTween"), $"still under way at {enemy.Node.Position}");
        Assert.InRange(Vector3.Distance(enemy.Node.Position, LevelFloor.instance.GetPosByCorner(Corner.NearLeft)), 0, 1.5f);
    }

    [Theory]
    [InlineData("SummonStrike", "3_1_StrikeAtk", 6)]
    [InlineData("SummonStrike", "6_0_StrikeAtk", 8)]
    [InlineData("SummonStrike", "13_0_StrikeAtk", 13)]
    [InlineData("SummonLinearStrike", "3_1_StrikeAtk", 3 * 13)]
    [InlineData("SpiralStrikeAtk", "1", 27)]
    [InlineData("AcrossStrikeAtk", "2_2", 22)]
    public void Strikes_come_in_their_numbers(string pattern, string text, int count) {
        Puppet().Node.Send(pattern, text);
        Assert.Equal(count, Strikes(270).Count);
    }

    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 0)]
    public void A_bomb_counts_as_dead_at_once_and_explodes_unless_the_room_is_left(bool leaves, int damage) {
        var enemy = Puppet(z: 3, static row => (row.atk, row.deathSkillDamageScale) = (50, 2));
        enemy.SelfDestruct("0.7_3_EnemyThud");
        Assert.Equal(0, EnemyManager.instance.GetEnemyCount());
        Frames(50);
        if (leaves) EnemyManager.instance.RemoveAllEnemy();
        Frames(45);
        Assert.Equal(0, Lost);
        Frames(40);
        Assert.InRange(Lost, damage, 2 * damage);
        Assert.True(enemy.Gone);
    }

    [Fact]
    public void A_summoned_enemy_appears_with_its_share_of_health_even_if_its_caller_is_gone() {
        foreach (var row in StaticGroup<EnemyData>.Infos.Values) row.specialCall = [];
        var helper = Row(static row => row.specialCall = [1, 0]);
        var caller = Puppet(setUp: static row => (row.hp, row.specialCall) = (1001, [0, 1]));
        caller.SpecialSummon("0_0.5");
        caller.DestroySelf();
        Frames(20);
        Assert.Equal(1, EnemyManager.instance.GetEnemyCount());
        var called = EnemyManager.instance.enemyList[0];
        Assert.Equal((helper, false, 0), (called.data, called.Node.Active, called.TakeDamage(new(10, hero))));
        Frames(10);
        Assert.Equal((true, 500, 500), (called.Node.Active, called.maxHp, called.currentHp));
    }

    [Fact]
    public void A_boss_that_falls_while_she_calls_for_help_gets_none() {
        var singer = Enemy(9404);
        Frames(10);
        singer.DoPlayAttack(3);
        Frames(10);
        singer.TakeDamage(new(singer.maxHp, hero));
        Assert.Equal(0, EnemyManager.instance.GetEnemyCount());
        Frames(60);
        Assert.Equal(0, EnemyManager.instance.GetEnemyCount());
    }

    [Fact]
    public void A_keg_that_is_beaten_just_before_it_rolls_stays_in_its_ring() {
        var keg = Enemy(4001);
        Frames(10);
        keg.FSMAI.Enabled = false;
        keg.DoPlayAttack(1);
        Frames(54);
        keg.TakeDamage(new(keg.maxHp, hero));
        var place = keg.Node.Position;
        Frames(15);
        Assert.Equal(place, keg.Node.Position);
    }

    [Fact]
    public void A_blow_in_the_frame_in_which_a_summoned_enemy_appears_misses_it() {
        var caller = Puppet(setUp: row => row.eventInfo = [EnemyData.Calls, Row(static helper => helper.hp = 500).Id, 1]);
        caller.Summon();
        Frames(20);
        var called = EnemyManager.instance.enemyList.Find(enemy => enemy != caller)!;
        called.Node.Active = true;
        Assert.Equal(0, called.TakeDamage(new(200, hero) { additionBuff = new(AdditionType.Vertigo, 0, 1) }));
        called.Vertigo(1);
        Frames(10);
        Assert.Equal((500, false), (called.currentHp, called.isDead));
    }

    [Fact]
    public void A_flier_that_lightning_strikes_in_the_air_comes_down_again() {
        var kite = Enemy(6004);
        Frames(30);
        kite.FSMAI.Enabled = false;
        kite.TakeDamage(new(1, hero));
        kite.FlyMove("0.7_30_Soar_0.7_Swoop");
        Frames(11);
        Assert.Equal(6, kite.model!.LocalPosition.Y, 1f);
        // Also in a picture without a step.
        float height = kite.model.LocalPosition.Y;
        Loop.Frame(Time.StepLength / 2);
        Assert.Equal(0.3f, kite.model.LocalPosition.Y - height, 0.01f);
        Frames(17);
        kite.TakeDamage(new(1, hero));
        Frames(60);
        Assert.Equal((true, Vector3.Zero), (kite.Node.Active, kite.model.LocalPosition));
    }

    [Fact]
    public void The_lane_of_a_charge_never_points_away_from_the_hero() {
        var penguin = Enemy(3001);
        Frames(30);
        penguin.FSMAI.Enabled = false;
        var toHero = hero.Node.Position - penguin.Node.Position;
        penguin.Node.Forward = -toHero;
        penguin.UseSKill(301);
        var charge = penguin.Node.GetBelow<ChargeTell>()!;
        for (int i = 0; i < 40; i++) {
            // It turns in steps, which not every picture has.
            Loop.Frame(Time.StepLength / 2);
            if (charge.tell.Active) Assert.InRange(Vector3.Dot(charge.lane.Forward, toHero), 0, float.MaxValue);
        }
        Assert.True(charge.tell.Active);
    }

    [Fact]
    public void Only_one_of_two_enemies_comes_up_under_the_hero() {
        CharacterEnemy[] moles = [Puppet(), Puppet(z: 14)];
        hero.Node.Position = LevelFloor.instance.GetPosByValue(1, 1);
        foreach (var mole in moles) mole.DisableMove("1.5_Rise_false_true");
        Assert.Equal([true, false], moles.Select(mole => mole.Node.Position == hero.Node.Position));
        Frames(70);
        Assert.Equal(2, EnemyManager.instance.GetEnemyCount());
        Assert.DoesNotContain(moles, static mole => mole.Node.Active);
        Frames(10);
        Assert.All(moles, static mole => Assert.True(mole.Node.Active));
    }

    [Fact]
    public void Thorns_sting_at_once() {
        var enemy = Puppet();
        enemy.AdditionTrigger(new(AdditionType.ThornsUp, 1, 2));
        enemy.TakeDamage(new(10, hero));
        Assert.Equal(10, Lost);
    }

    [Fact]
    public void Those_who_land_on_one_mark_strike_there_and_only_then_push_each_other_off() {
        CharacterEnemy[] beans = [.. new[] { 10, 13, 16 }.Select(z => Puppet(z, static row => row.model = 660))];
        foreach (var bean in beans) bean.JumpMove("0.9_1_false");
        hero.Node.Position = new(3.4f, 0, 0);
        Frames(46);
        foreach (var bean in beans) bean.ExplosionSelf("CloudThud_0");
        Frames(10);
        Assert.Equal(0, Lost);
        Assert.All(beans, static bean => Assert.True(bean.collider.Enabled));
    }

    [Fact]
    public void A_spin_flings_the_hero_away_and_pushes_on() {
        hero.Node.Position = new(0, 0, 12);
        var top = Puppet(z: 15);
        float start = top.Node.Position.Z;
        top.RotateAttack("2_2_4_true");
        while (Lost == 0) Frames(1);
        Frames(25);
        Assert.Equal(4, hero.Node.Position.Z, 1f);
        Assert.True(top.Node.Position.Z < start - 2, $"{top.Node.Position}");
    }

    [Fact]
    public void A_flier_that_touches_the_hero_turns_after_him_but_waits() {
        var bat = Puppet(z: 3, static row => (row.moveType, row.speed) = (EnemyMove_Type.Fly, 5));
        bat.skillSystemVersion = ScriptVersion.Beta;
        bat.FollowMove();
        while (Lost == 0) Frames(1);
        var place = bat.Node.Position;
        Frames(20);
        Assert.Equal(0, Vector3.Distance(place, bat.Node.Position), 0.1f);
    }

    [Fact]
    public void An_enemy_that_comes_up_under_the_hero_hurts_him_only_once_it_is_seen() {
        var mole = Puppet();
        mole.DisableMove("0.5_Rise");
        mole.Node.Position = hero.Node.Position;
        Frames(30);
        Assert.Equal((true, 0), (mole.Node.Active, Lost));
        Frames(5);
        Assert.Equal(10, Lost);
    }

    [Fact]
    public void Nobody_jumps_to_the_middle_of_the_room() {
        var owl = Puppet();
        owl.Node.Position = new(8, 0, 10);
        owl.LinearRepeatMove("6_3");
        for (int i = 0; i < 140; i++) {
            var before = owl.Node.Position;
            Frames(1);
            Assert.InRange(Vector3.Distance(before, owl.Node.Position), 0, 0.5f);
        }
        Assert.Equal(0, owl.Node.Position.X, 0.01f);
    }

    [Fact]
    public void One_that_flies_to_the_hero_does_not_fly_past_him() {
        var goose = Puppet();
        goose.FaceToTarget();
        goose.Node.Position += 9 * Vector3.UnitY;
        goose.MoveToTargetPos(0.6f);
        Frames(35);
        Assert.Equal(0, Vector3.Distance(hero.Node.Position.Flat(), goose.Node.Position.Flat()), 0.5f);
    }

    [Theory]
    [InlineData(6001, "Clouds/CloudThud")]
    [InlineData(9605, "Clouds/GreatThud")]
    public void A_jumper_marks_all_that_its_landing_hurts(int id, string blast) {
        var jumper = Enemy(id);
        Frames(30);
        jumper.JumpMove("0.9_1_false");
        Assert.True(Node.Named("FallPot")!.Find("mark")!.Scale.X >= Templates.Load("Bullet/" + blast)!.Tree.Get<ExplosionBase>()!.radius);
    }

    [Fact]
    public void Wounds_shorten_the_rests_and_raise_the_speed() {
        var enemy = Puppet(setUp: static row => row.speed = 3);
        enemy.angerToSpeedInfo = new() { triggerRatio = 0.25f, addSpeed = 1 };
        enemy.SetHp(40);
        enemy.CutIdleTime("0.2_0.8");
        enemy.AngerToSpeed();
        Assert.Equal(20, enemy.FSMAI.statusMaxTime[FSMStatus.Move], 0.01f);
        Assert.Equal(5, enemy.speed);
    }

    [Fact]
    public void A_ring_is_drawn_moves_out_and_back_and_bursts() {
        var enemy = Puppet(z: 14);
        enemy.bulletSpeed = 1;
        SkillManager.instance.skillTypeDataDic[Skill_Type.BULLET_SPEED_DOWN] = new();
        enemy.Node.Add<BulletDrawer>().AroundBullet("8_100_2_600_False_0_500_3000_x");
        int now = 0;
        foreach (var (step, count, speedScale) in new[] { (40, 8, 0), (65, 8, 1), (95, 8, -1), (190, 16, 1), (245, 16, 0), (440, 0, 0) }) {
            Frames(step - now);
            now = step;
            Assert.Equal(Enumerable.Repeat((float)speedScale, count), Bullets.Select(static b => b.speedScale));
            Assert.All(Bullets, static b => Assert.Equal(1, b.speed));
        }
    }

    [Fact]
    public void A_ring_may_burst_at_once() {
        var enemy = Puppet(z: 14);
        enemy.Node.Add<BulletDrawer>().AroundBullet("8_20_2_600_False_0_500_0_x");
        Frames(15);
        Assert.Equal(Enumerable.Repeat((1f, true), 16), Bullets.Select(static b => (b.speedScale, b.collider!.Enabled)));
    }

    [Fact]
    public void Letters_wait_and_then_fly_and_vanish_together() {
        var enemy = Puppet(z: 14);
        var drawer = enemy.Node.Add<BulletDrawer>();
        enemy.Node.Forward = Vector3.UnitZ;
        drawer.LetterBullets("X_1_0");
        Frames(30);
        var parked = Bullets.ToDictionary(static b => b, static b => b.Node.Position);
        Assert.Equal(9, parked.Count);
        drawer.ShotAllBullets("2_0_0_1000_0");
        Frames(25);
        Assert.All(Bullets, b => Assert.Equal(1, b.Node.Position.Z - parked[b].Z, 0.05f));
        Frames(30);
        Assert.Empty(Bullets);
        Assert.DoesNotContain(parked.Keys, static b => b.Gone);

        // The hero leaves the room while formations fly.
        drawer.LetterBullets("X_2_0");
        Frames(40);
        var flying = Bullets.ToList();
        drawer.ShotAllBullets("2_0_0_9000_0");
        MapManager.instance.ClearTrash();
        Frames(1);
        Assert.Equal(18, flying.Count(static b => ObjectPool.GetInstance().GetObjects(b.Node.Name)!.Contains(b.Node)));
    }

    [Fact]
    public void A_letter_written_onto_the_hero_leaves_him_time_to_step_out() {
        var enemy = Puppet();
        var drawer = enemy.Node.Add<BulletDrawer>();
        enemy.ChangeBullet(Templates.Load("Bullet/Garden/InkShot")!);
        enemy.muzzle!.Position = hero.Node.Position.Flat(1);
        // The second bullet is the first one, back from the pool.
        for (int i = 0; i < 2; i++) {
            int health = hero.currentHp;
            drawer.BulletCanavsDrawer(new[,] { { 20 } }, Vector2.One, out _);
            Frames(25);
            Assert.Equal(health, hero.currentHp);
            Frames(50);
            Assert.True(hero.currentHp < health);
        }
    }

    [Fact]
    public void An_enemy_that_dies_while_hidden_leaves_no_body() {
        var enemy = Puppet();
        enemy.Disable();
        enemy.TakeDamage(new(1_000_000, hero));
        Frames(150);
        Assert.True(enemy.Gone);
    }

    [Fact]
    public void A_path_slows_the_hero_only_while_he_stands_on_it() {
        var enemy = Puppet();
        var skills = enemy.Node.Add<AutoSkills>(static s => s.hasPathSkill = true);
        enemy.Node.Forward = Vector3.UnitZ;
        enemy.SetSkillMoveSpeed(10);
        enemy.MoveForwardOverTime(1);
        Frames(50);
        var weakSlow = new SpeedDownInfo { from = hero.Node, speedDown = 1 };
        hero.Node.Position = new(0, 0, 14);
        Frames(2);
        Assert.Equal((hero, false), (skills.touchCharacter, hero.TrySetSpeedDown(weakSlow)));
        hero.Node.Position = new(4, 0, 14);
        Frames(2);
        Assert.True(hero.TrySetSpeedDown(weakSlow));
    }

    [Theory]
    [InlineData("AtkSprint(12_0.3)")]
    [InlineData("AtkSprint(12_0.3_DelayShot_1+x+0+0)")]
    [InlineData("AtkAim(1_Nothing_0)")]
    [InlineData("SummonStrike(5_1_NoSuchStrike)")]
    [InlineData("ContinuousShot(10)")]
    [InlineData("RangeBeat(far)")]
    [InlineData("FlyUp(3)")]
    public void A_wrong_argument_is_named_with_its_line_when_it_is_loaded(string call) {
        var enemy = Template.FromText($"<Use template='Monster/Base'>\n<skills><do>{call}; FaceToTarget</do></skills></Use>", "Monster/Odd").Tree.Get<CharacterEnemy>()!;
        var script = Script($"Skill_9_0_9\n{{\n0,{call}\n1,AtkEnd()\n}}");
        Assert.Equal("FaceToTarget", Assert.Single(enemy.skills[0].Entries).Operation);
        Assert.Equal([1f], script.skillTimeLine.keys);
        ExpectErrors("Monster/Odd.xml:2", "请检查第3行");
    }
}
