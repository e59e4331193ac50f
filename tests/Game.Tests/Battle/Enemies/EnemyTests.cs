using System.Text.Json.Nodes;

namespace Lanternwood.Game.Tests;

/// <summary>How enemies are made, choose, take hits and die.</summary>
public sealed class EnemyTests : EnemyArena {
    [Fact]
    public void Row_tells_times_combos_and_what_it_falls_into() {
        ExpectErrors("fast");
        var rows = new Dictionary<int, EnemyData>();
        DataCoder.ReloadDictFromJsonDataGroup(rows, JsonNode.Parse("""
            {"1": {"id": 1, "ai": "1500|2000|3000|700|900", "combo": "312|0|21", "skillID": "7|8|9", "skillCD": "500|1500", "death": "1|102|2", "actTime": "-"},
             "2": {"id": 2, "hp": 40, "speed": "fast", "skillRate": "1|x", "combo": "1", "deathSkillDamageScale": ""}}
            """)!, static p => ((EnemyData)p.ObjectInstance!).OnFieldLoadProgress(p));
        Assert.Equal([1.5f, 2, 3, 0.7f, 0.9f], rows[1].ai);
        Assert.Equal([9, 8], rows[1].comboFristSkills);
        Assert.Equal([0.5f, 1.5f], rows[1].skillCD);
        Assert.Equal([EnemyData.Splits, 102, 2], rows[1].eventInfo);
        Assert.Empty(rows[1].actTime);
        // A row with wrong cells is named and keeps the others; attacks without scripts stand for themselves.
        Assert.Equal((40, 0), (rows[2].hp, rows[2].comboFristSkills[0]));
        Assert.Contains(Lines, static l => l.Contains("row 2") && l.Contains("speed 'fast'") && l.Contains("skillRate"));
    }

    [Fact]
    public void Wave_leaves_out_empty_points_and_unknown_kinds() {
        ExpectErrors("has no row 77");
        var made = EnemyManager.instance.CreateEnemyList([new(1, 0, 10), new(2, 0, 10), new(3, 0, 5), new(4, 0, 5)], [1001, 0, 1002, 77]);
        Assert.Equal([new(1, 0, 11.7f), new(3, 0, 5.85f)], made.Select(static n => n.Position));
        Assert.Single(Lines, static l => l.Contains("找不到对应怪物"));
        Assert.Equal([made[1], made[0]], EnemyManager.instance.enemyList.Select(static e => e.Node));
        // Nobody is hit in the moment he appears.
        var bat = made[1].Get<CharacterEnemy>()!;
        Frames(4);
        Assert.Equal(0, bat.TakeDamage(new(10)));
        Frames(2);
        Assert.Equal(10, bat.TakeDamage(new(10)));
    }

    [Fact]
    public void Attacks_are_drawn_by_weight_and_rest_until_their_time_is_over() {
        var enemy = Enemy(Row(r => (r.skillRate, r.combo, r.skillCD, r.skillID) = ([1, 3], [1, 21], [5, 5], [1, 2])));
        Frames(1);
        int second = 0;
        for (int i = 0; i < 10_000; i++) {
            enemy.doSkillList.Clear();
            if (enemy.GetAttack() != 2) continue;
            second++;
            Assert.Equal([1], enemy.doSkillList);
        }
        Assert.InRange(second, 7300, 7700);
        enemy.lastSkillTime = [Time.Now - 5, Time.Now - 4.9f];
        Assert.Equal(-1, enemy.GetAttack());
        enemy.lastSkillTime[0] -= 0.02f;
        Assert.Equal(1, enemy.GetAttack());
        enemy.AddTodoSkillList(2);
        Assert.Equal((3, 3), (enemy.GetAttack(), enemy.GetAttack()));
    }

    [Fact]
    public void Scripted_enemy_that_found_no_attack_tries_again() {
        var enemy = Enemy(Row(static r => (r.model, r.skillRate, r.combo, r.skillCD, r.skillID, r.comboFristSkills, r.ai) =
            (110, [1], [1], [5], [900], [900], [0.5f, 0, 1, 1, 1])));
        SkillSystem.instance.skillGroupInfos.Add(Script("Skill_900_3_8\n0.2,AtkEnd()\n}"));
        foreach (var (distance, isIn) in new[] { (2.9f, false), (3f, true), (8f, true), (8.1f, false) }) {
            hero.Node.Position = new(0, 0, 8 - distance);
            Frames(1);
            enemy.lastSkillTime[0] = Time.Never;
            Assert.Equal(isIn, enemy.GetAttack() == 900);
        }
        hero.Node.Position = new(0, 0, 2);
        int attacks = 0;
        for (float last = enemy.lastSkillTime[0], end = Time.Now + 62; Time.Now < end; Frames(1)) {
            if (enemy.lastSkillTime[0] == last) continue;
            last = enemy.lastSkillTime[0];
            attacks++;
        }
        Assert.InRange(attacks, 9, 12);
    }

    [Fact]
    public void Boss_bar_counts_those_who_are_still_to_come() {
        var c = Row(static r => (r.type, r.hp) = (EnemyType.Boss, 150));
        var b = Row(r => (r.type, r.hp, r.eventInfo) = (EnemyType.Boss, 400, [1, c.Id, 2]));
        var a = Enemy(Row(r => (r.type, r.hp, r.eventInfo) = (EnemyType.Boss, 1000, [1, b.Id, 2])));
        Frames(6);
        var manager = EnemyManager.instance;
        Assert.Equal((2400, 7), (manager.GetAllEnemyHp(HpMeasure.Max), manager.GetAllEnemCount()));
        a.TakeDamage(new(5000));
        Frames(6);
        Assert.Equal((1400, 1400), (manager.GetAllEnemyHp(HpMeasure.Current), manager.GetAllEnemyHp(HpMeasure.Max)));
        foreach (int left in new[] { 4, 0 }) {
            foreach (var enemy in manager.enemyList.ToArray()) enemy.TakeDamage(new(5000));
            Assert.Equal(left, manager.GetEnemyCount());
            Frames(6);
        }
        Assert.Equal((7, 7, 7), (hero.killNum, TaskAndAchiveManager.KillMonsterCount, TaskAndAchiveManager.TotalKillMonster));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_falls_into_his_own_kind_does_so_once(bool isNamed) {
        var row = Row(r => (r.type, r.eventInfo) = (EnemyType.Boss, [1, isNamed ? r.Id : EnemyData.Own, 2]));
        Enemy(row);
        foreach (var (left, health) in new[] { (2, 200), (0, 0) }) {
            Frames(6);
            foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) enemy.TakeDamage(new(5000));
            Frames(6);
            Assert.Equal((left, health), (EnemyManager.instance.GetEnemyCount(), EnemyManager.instance.GetAllEnemyHp(HpMeasure.Max)));
        }
    }

    [Fact]
    public void An_enemy_can_leave_one_of_each_treasure() {
        var row = StaticGroup<ChapterTableInfo>.Infos[1];
        (row.mosterDrop, row.medalMax) = (1, [1]);
        Enemy(9001).Dead();
        Assert.Equal([RewardItemType.卷轴, RewardItemType.宝石, RewardItemType.洗练石, RewardItemType.勋章],
            Node.AllInScene<RewardItem>().Select(static drop => drop.rewardItemType).Where(static type => type >= RewardItemType.卷轴).Order());
    }

    [Fact]
    public void Only_the_last_of_a_boss_room_pays_and_the_first_time_for_sure() {
        var level = LevelManager.instance;
        (level.chapter, level.Level, hero.baseMaxHp) = (1, 30, 999);
        GameManager.instance.curLevelFloor!.data.type = LevelType.Boss;
        foreach (bool isFirstTime in new[] { true, false }) {
            var (first, last) = (Enemy(9001), Enemy(9001, 14));
            Frames(6);
            first.TakeDamage(new(100_000));
            Assert.Empty(Drops());
            last.TakeDamage(new(100_000));
            Assert.Contains(Drops().Count(static d => d.rewardItemType == RewardItemType.金币), new[] { 4, 6, 8, 10 });
            Assert.Equal([349, 349], Drops().Where(static d => d.rewardItemType == RewardItemType.红心).Select(static d => d.effectValue));
            if (isFirstTime) Assert.Single(Drops(), static d => d.rewardItemType == RewardItemType.宝石);
            Assert.True(DataCoder.LoadValue<bool>("FirstPass1_30"));
            foreach (var drop in Drops()) drop.Node.DestroyNow();
        }
        Assert.Equal((2, 2), (TaskAndAchiveManager.KillBossCount, TaskAndAchiveManager.TotalKillBoss));

        static List<RewardItem> Drops() => Node.AllInScene<RewardItem>();
    }

    private static int Shots() => Node.AllInScene<BulletBase>().Count;

    [Fact]
    public void Volley_flies_to_all_sides_twice_and_slower_for_a_hero_who_slows_it() {
        StaticGroup<SkillTableInfo>.Infos[506] = new() { Id = 506, basis = 0.3f };
        StaticGroup<PropInfo>.Infos[2005] = new() { Id = 2005, basis = 0.2f };
        SkillManager.instance.skillTypeDataDic[Skill_Type.BULLET_SPEED_DOWN] = new();
        PropManager.instance.propList[Prop_Item.子弹减速小] = 1;
        var enemy = Enemy(Row(static _ => { }), 18);
        enemy.bulletSpeed = 20;
        Frames(2);
        enemy.ContinuousShot("111112");
        Assert.Equal((8, 20f), (Shots(), enemy.bulletSpeed));
        Assert.All(Node.AllInScene<BulletBase>(), static b => Assert.Equal(11.2f, b.speed, 4));
        Assert.Equal([0, 45, 90, 135, 180, 225, 270, 315],
            Node.AllInScene<BulletBase>().Select(b => (int)MathF.Round((b.Node.Euler.Y - enemy.Node.Euler.Y + 720) % 360)).Order());
        Frames(14);
        Assert.Equal(8, Shots());
        Frames(2);
        Assert.Equal(16, Shots());

        // Those drawn in the air fly at the enemy's own speed.
        enemy.ChangeBullet(Templates.Load("Bullet/Garden/InkShot")!);
        enemy.Node.Add<BulletDrawer>().SplitPath();
        Assert.Equal(20, Node.AllInScene<BulletController>().Single().bullet.speed, 4);
    }

    [Fact]
    public void Beetles_thorns_fly_to_all_sides_when_it_dies() {
        var beetle = Enemy(1003, 18);
        Frames(6);
        beetle.TakeDamage(new(beetle.currentHp - 1));
        Assert.Equal(0, Shots());
        beetle.TakeDamage(new(1));
        Assert.Equal([0, 45, 90, 135, 180, 225, 270, 315], Node.AllInScene<BulletBase>().Select(static b => (int)MathF.Round((b.Node.Euler.Y + 360) % 360)).Order());
        Assert.All(Node.AllInScene<BulletBase>(), b => Assert.Equal((Space.Round(beetle.data.deathSkillDamageScale * beetle.data.atk), DamageSource.EnemyBullet), (b.finalDamageInfo.damage, b.finalDamageInfo.SourceType)));
    }

    [Theory]
    [InlineData(25, 10, false)]
    [InlineData(10, 4, true)]
    public void Charge_ends_in_its_follow_up_however_it_ends(int steps, float way, bool dies) {
        var enemy = Enemy(Row(static _ => { }), 30);
        // Its mind takes half a second to set to work.
        Frames(30);
        var from = enemy.Node.Position;
        enemy.AtkSprint("20_0.5_ContinuousShot_(101011)");
        Frames(steps);
        if (dies) enemy.TakeDamage(new(1000));
        Assert.Equal(way, Vector3.Distance(from, enemy.Node.Position), 0.01f);
        Assert.Equal((4, false), (Shots(), enemy.isSprint));
    }

    [Fact]
    public void Stunned_enemy_goes_on_where_it_was() {
        var enemy = Enemy(1005);
        var boss = Enemy(9001);
        Frames(2);
        enemy.FSMAI.ChangeStatusImmediately(FSMStatus.Move, 60);
        enemy.AdditionTrigger(new(AdditionType.Vertigo, 0, 1));
        boss.AdditionTrigger(new(AdditionType.Vertigo, 0, 1));
        enemy.FSMAI.ChangeStatus();
        Assert.Equal((FSMStatus.Idle, false), (enemy.FSMAI.curStatus, enemy.canChangeStatus));
        Assert.True(boss.canChangeStatus);
        Frames(55);
        Assert.Equal((FSMStatus.Move, true), (enemy.FSMAI.curStatus, enemy.canChangeStatus));
    }

    [Theory]
    [InlineData(EnemyType.Light, 50)]
    [InlineData(EnemyType.Boss, 32)]
    public void Ice_slows_what_a_script_still_has_to_do(EnemyType type, int frames) {
        var enemy = Enemy(Row(r => (r.type, r.model) = (type, 110)));
        var script = Script("Skill_901\n0.5,AddTodoSkillList(3)\n}");
        Frames(40);
        enemy.AdditionTrigger(new(AdditionType.IceSpeedDown, 0, 2));
        enemy.UseSKill(script.id);
        Frames(frames - 3);
        Assert.Empty(enemy.mustTodoSkillList);
        Frames(5);
        Assert.Equal([3], enemy.mustTodoSkillList);
    }

    [Theory]
    [InlineData(1, 80, 900)]
    [InlineData(501, 31700, 262974)]
    [InlineData(1000, 62840, 1146654)]
    public void Endless_rooms_say_how_strong_their_enemies_are(int level, int atk, int hp) {
        Assert.Equal(new(atk, hp), EndlessManager.GetBaseData(level));
        (LevelManager.instance.curSchemaType, LevelManager.instance.Level) = (SchemaType.EndlessSchema, level);
        var row = Row(static r => (r.endlessAtk, r.endlessHp) = (0.8f, 1.5f));
        var endless = Enemy(row);
        Frames(2);
        Assert.Equal(((int)(0.8f * atk), (int)(1.5f * hp)), (endless.damageValueInfo.baseValue, endless.maxHp));
        GameManager.instance.curLevelFloor!.isGuide = true;
        var taught = Enemy(row);
        Frames(2);
        Assert.Equal((10, 100), (taught.damageValueInfo.baseValue, taught.maxHp));
    }

    [Fact]
    public void Thunder_leaps_to_all_around_once_in_a_while() {
        hero.damageValueInfo = new() { baseValue = 100, finalValue = 100 };
        var all = new[] { Enemy(1008), Enemy(1008, 10), Enemy(1008, 13), Enemy(1008, 40) };
        Frames(6);
        all[0].TakeThunderDamage();
        all[0].TakeThunderDamage();
        Assert.Equal([20, 20, 20, 0], all.Select(static e => e.maxHp - e.currentHp));
        Frames(20);
        Assert.True(all[0].canThunder);
    }

    [Fact]
    public void Developer_calls_them_and_tells_them_what_to_do() {
        var screen = new Node("Canvas");
        screen.Add<Canvas>();
        screen.Add<Camera>();
        var hand = Templates.Load("Prefab/Developer/MonsterTest")!.Make(screen).Get<MonsterTest>()!;
        hand.enemyId.Set("1005");
        hand.Summon();
        // Until its own mind has begun.
        Frames(40);
        var enemy = Assert.Single(EnemyManager.instance.enemyList);
        hand.Control();
        Input.Tell(Key.One, true);
        Frames(1);
        Assert.Equal((FSMStatus.BeAtk, 1), (enemy.FSMAI.curStatus, enemy.currentSkillId));
        hand.Daze();
        Frames(500);
        Assert.Equal(FSMStatus.Idle, enemy.FSMAI.curStatus);
    }

    [Fact]
    public void Script_reader_names_bad_lines_and_goes_on() {
        ExpectErrors("SkillConfig.txt");
        SkillSystem.instance.skillGroupInfos.Clear();
        Lines.Clear();
        var script = Script("""
            火焰攻击
            Skill_3_2_8
            {
                1, ContinuousShot( 101011 )
                1.0, RotateOverTime(90)
                0.5, AtkEnd()
                2, Fly(1)
                2, Destroy()
                2, RotateOverTime()
                0.5, ContinuousShot()
            }
            """);
        Assert.Equal((3, 2f, 8f), (script.id, script.minDistance, script.maxDistance));
        Assert.Equal([1f, 0.5f], script.skillTimeLine.keys);
        var steps = script.skillTimeLine.dic[1];
        Assert.Equal(["ContinuousShot", "RotateOverTime"], steps.Select(static s => s.method!.Name));
        Assert.Equal([90f, 0f], steps[1].args);
        Assert.Equal([""], script.skillTimeLine.dic[0.5f][1].args);
        Assert.Equal(["第7行", "第8行", "第9行"], Lines.Where(static l => l.Contains("请检查")).Select(static l => l[(l.IndexOf('第'))..][..3]));
    }
}
