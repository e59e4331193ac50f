namespace Lanternwood.Game.Tests;

/// <summary>All enemies of the game as their tables, templates and scripts have them.</summary>
public sealed class EnemyContentTests : EnemyArena {
    public static TheoryData<int> Everyone() {
        Resources.Init(Resources.Locate());
        StaticGroup<EnemyData>.Reload();
        return [.. StaticGroup<EnemyData>.Infos.Values.Select(static row => row.NormalId).Distinct()];
    }

    [Theory]
    [MemberData(nameof(Everyone))]
    public void Fights_for_half_a_minute_and_dies(int id) {
        var enemy = Enemy(id);
        Frames(1500);
        if (enemy.weight.Count > 0) Assert.True(hero.currentHp < hero.maxHp, "it never hurt anyone");
        // Nothing reaches one that is under the ground.
        for (int i = 0; i < 200 && !enemy.Node.Active; i++) Frames(1);
        enemy.TakeDamage(new(1_000_000, hero));
        Frames(200);
        Assert.True(enemy.Gone);
    }

    [Fact]
    public void Those_drawn_larger_or_smaller_are_hit_where_they_are_drawn() {
        foreach (var row in StaticGroup<EnemyData>.Infos.Values.Where(static row => row.size != 1 && row.Id == row.NormalId).ToArray()) {
            var enemy = Enemy(row);
            var (min, max) = enemy.model!.Get<ModelView>()!.Bounds;
            // Ears, wings and tails may stick out.
            float width = (max.X - min.X + max.Z - min.Z) / 2;
            Assert.InRange(2 * ((CapsuleCollider)enemy.collider).Radius / width, 0.45f, 1);
        }
    }

    [Fact]
    public void Elites_on_foot_fit_through_the_narrow_gaps_of_their_rooms() {
        var elites = StaticGroup<EnemyData>.Infos.Values.Where(static row => row is { type: EnemyType.Elite, moveType: EnemyMove_Type.Ground }).ToArray();
        Assert.NotEmpty(elites);
        Assert.All(elites, static row => Assert.InRange(2 * ((CapsuleCollider)Enemy(row).collider).Radius, 0, LevelFloor.TileWidth));
    }

    [Theory]
    [InlineData(1007, 0, AdditionType.Fire)]
    [InlineData(2103, 1, AdditionType.Disarm)]
    [InlineData(5003, 2, AdditionType.Chaos)]
    public void Some_attacks_leave_a_state_on_the_hero(int id, int skill, AdditionType state) {
        Use(id, skill, distance: 5);
        Frames(100);
        Assert.Equal([state], hero.buffs.Select(static buff => buff.additionType).Except([AdditionType.Drag]));
    }

    [Fact]
    public void The_jar_thiefs_daggers_fly_past_a_hero_who_steps_aside_and_come_back() {
        var thief = Use(2003, skill: 0, distance: 10);
        hero.Node.Position = new(5, 0, 0);
        var dagger = Node.AllInScene<BulletBase>()[0];
        float farthest = thief.Node.Position.Z;
        while (dagger.Node.Active) {
            farthest = MathF.Min(farthest, dagger.Node.Position.Z);
            Frames(1);
        }
        Assert.InRange(farthest, -3, 0);
        Assert.InRange(Vector3.Distance(dagger.Node.Position, thief.muzzle!.Position), 0, 1);
    }

    [Fact]
    public void Fizz_loses_sparks_by_the_clock_also_while_it_is_stunned() {
        var fizz = Enemy(4002);
        Frames(30);
        fizz.Vertigo(9);
        var seen = new HashSet<float>();
        for (int i = 0; i < 200; i++) {
            Frames(1);
            seen.UnionWith(Node.AllInScene<StrikeBall>().Select(static spark => spark.spawnTime));
        }
        Assert.Equal(3, seen.Count);
    }

    [Fact]
    public void An_explosion_that_catches_the_hero_shakes_a_spark_off_Fizz() {
        var fizz = Enemy(4002);
        Frames(70);
        Assert.Empty(Node.AllInScene<StrikeBall>());
        ObjectPool.GetInstance().GetObj("PowderBlast", hero.Node.Position, Quaternion.Identity)!.Get<ExplosionBase>()!.FinalDamageInfo = fizz.GetDamage();
        Frames(3);
        Assert.Single(Node.AllInScene<StrikeBall>());
    }

    /// <summary>An enemy that turns to the hero and does one thing.</summary>
    private static CharacterEnemy Use(int id, int skill, float distance) {
        var enemy = Enemy(id, distance);
        Frames(30);
        enemy.FSMAI.Enabled = false;
        enemy.FaceToTarget();
        enemy.DoSkill(skill);
        return enemy;
    }

    [Fact]
    public void Rows_fit_their_templates_and_clips() =>
        Assert.All(StaticGroup<EnemyData>.Infos.Values.Where(static row => row.Id == row.NormalId).ToList(), CheckRow);

    private static void CheckRow(EnemyData row) {
        var enemy = Enemy(row);
        bool isScripted = enemy.skillSystemVersion == ScriptVersion.Beta;
        Assert.Equal((row.skillRate.Count, 5), (row.combo.Count, row.ai.Count));
        Assert.Equal(enemy.moves.Count, enemy.isFixed ? 0 : enemy.moveWeight.Length);
        for (int i = 0; i < row.combo.Count; i++) {
            // Rests are counted by place and noted by attack, so both must be the same.
            string attacks = row.combo[i].ToString();
            Assert.Equal('1' + i, attacks[0]);
            foreach (char digit in attacks) {
                if (isScripted) {
                    var last = SkillSystem.instance.GetTimeLine(row.SkillOf(digit))!;
                    Assert.Equal("AtkEnd", last.dic[last.keys[^1]][^1].method!.Name);
                    Assert.True(last.keys[^1] < row.ai[2], "the script is longer than the attack may last");
                    continue;
                }
                var events = enemy.anim!.EventsOf("Atk" + digit);
                Assert.Contains(events, e => e.Operation == "DoSkill" && Convert.ToInt32(e.Argument) < enemy.skills.Count);
                Assert.Equal("AtkEnd", events[^1].Operation);
            }
        }
        Assert.True(row.skillCD.Count >= row.combo.Count);
        if (!isScripted) Assert.True(row.damagaScales.Count >= row.combo.Count);
        for (var (next, seen) = (row, new HashSet<EnemyData>()); next.eventInfo is [EnemyData.Splits, var child, ..]; next = StaticGroup<EnemyData>.GetStaticInfoById(child)!)
            Assert.True(seen.Add(next), "it would split for ever");
    }

    [Fact]
    public void Marks_on_the_floor_are_as_wide_as_what_strikes_there() {
        foreach (string path in Resources.In("Bullet", ".xml")) {
            var tree = Templates.Load(path)!.Tree;
            var strike = tree.Get<StrikeBall>();
            var thrown = strike?.summonCometInfo.CometObj?.Tree ?? tree;
            var blast = thrown.Layer == BattleLayers.BulletGhost ? thrown.Get<BulletHigh>()?.explosionPrb : strike?.explosion;
            if (blast?.Tree.Get<ExplosionBase>() is { radius: var radius }) Assert.True(tree.Find("mark")?.LocalScale.X >= radius, path);
        }
    }

    [Fact]
    public void Harder_modes_have_the_same_enemies_but_stronger() {
        foreach (var row in StaticGroup<EnemyData>.Infos.Values.Where(static row => row.Id != row.NormalId)) {
            var normal = StaticGroup<EnemyData>.GetStaticInfoById(row.NormalId)!;
            Assert.True(row.hp > normal.hp && row.atk > normal.atk && row.model == normal.model, $"{row.Id}");
            Assert.Equal(normal.combo.Concat(normal.skillID), row.combo.Concat(row.skillID));
        }
    }

    [Fact]
    public void EveryPatternHasAnEnemyThatUsesIt() {
        var used = new HashSet<string>();
        foreach (var step in SkillSystem.instance.skillGroupInfos.SelectMany(static group => group.skillTimeLine.dic.Values).SelectMany(static steps => steps))
            Use(step.method!.Name, step.args!.FirstOrDefault() as string);
        foreach (string path in Resources.In("Monster", ".xml")) {
            var enemy = Templates.Load(path)!.Tree.Get<CharacterEnemy>()!;
            var lists = enemy.skills.Concat(enemy.moves).Concat(enemy.hpTriggerEventInfos.Select(static t => t.uEvent));
            if (enemy.Get<AutoSkills>() is { } auto) lists = lists.Concat(auto.events).Concat(auto.triggerAutoSkills);
            foreach (var call in lists.SelectMany(static list => list.Entries)) Use(call.Operation, call.Argument);
            foreach (var clip in enemy.Node.GetBelow<Animator>(true)?.Controller?.Clips ?? []) used.UnionWith(clip.Events.Select(static e => e.Operation));
        }
        var patterns = Operations.Of(typeof(CharacterEnemy)).Concat(Operations.Of(typeof(BulletDrawer))).Where(static o => o.First().IsPattern);
        Assert.Empty(patterns.Select(static o => o.Key).Except(used));

        // Follow-ups are named inside another pattern's text.
        void Use(string pattern, string? text) => used.UnionWith([pattern, .. text?.Split('_') ?? []]);
    }
}
