/*
 * Checks the hero from his first step to his final death. A test takes the hero from HeroArena,
 * gives him targets, skills or props, steers him by keys and mouse or calls his methods directly,
 * and lets frames of 0.02 s go by. It then reads his fields, the knives in the scene and the
 * battle record, which has to agree with him. His basic figures come up throughout: 800 health and
 * 64 damage a knife. Where frames are counted, the number is tied to a duration, such as 25 frames
 * for a stun of 0.5 s.
 */
namespace Lanternwood.Game.Tests;

/// <summary>How the hero moves, chooses, throws, suffers, dies and comes back.</summary>
public sealed class HeroTests : HeroArena {
    private static BattleDataManager Record => BattleDataManager.instance;

    /// <summary>
    /// Keys must work without a frame of delay, both when pressed and when released. Yaw 90 faces
    /// along X and 0 along Z.
    /// </summary>
    [Fact]
    public void Walks_in_the_first_step_and_stops_in_the_first_step() {
        Frames(5);
        Hold(Key.D);
        Frames(1);
        Assert.Equal(hero.GetRoleData().speed * 0.02f, hero.Node.Position.X, 1e-4f);
        Assert.Equal(90, hero.Node.Euler.Y, 0.01f);
        // Chaos turns the steps round: with D still held he goes left. It lasts 0.1 s, and the
        // nine frames that follow are enough for it to end before W is tried.
        hero.AdditionTrigger(new(AdditionType.Chaos, 0, 0.1f));
        float turning = hero.Node.Position.X;
        Frames(1);
        Assert.True(hero.Node.Position.X < turning);
        Frames(8);
        Hold(Key.W);
        Frames(1);
        Assert.Equal(0, hero.Node.Euler.Y, 0.01f);
        Hold();
        var stop = hero.Node.Position;
        Frames(10);
        Assert.Equal((stop, false), (hero.Node.Position, hero.isWalk));
    }

    // However far the mouse pulls, he goes as fast; but not for a twitch.
    [Theory]
    [InlineData(15, 1)]
    [InlineData(300, 1)]
    [InlineData(0, 0)]
    public void Follows_the_mouse(float pull, float share) {
        Frames(2);
        Input.Tell(new Vector2(200, 300), true);
        Frames(1);
        Input.Tell(new Vector2(200 + pull, 300), true);
        Frames(50);
        Assert.Equal(hero.GetRoleData().speed * share, hero.Node.Position.X, 0.2f);
        Input.Tell(new Vector2(200 + pull, 300), false);
        Frames(1);
        var stop = hero.Node.Position;
        Frames(5);
        Assert.Equal(stop, hero.Node.Position);
    }

    /// <summary>
    /// He doesn't attack while walking. After he stops, one knife is out within 12 frames and has
    /// hit 30 frames later. By then the next attack has begun, and walking off must cancel it:
    /// neither a knife nor more damage may follow.
    /// </summary>
    [Fact]
    public void Throws_when_he_stops_until_he_walks() {
        var enemy = Target(0, 10);
        Hold(Key.W);
        Frames(10);
        Assert.Empty(Shots());
        Hold();
        Frames(12);
        var knife = Assert.Single(Shots());
        Assert.Equal((64, 20f), (knife.finalDamageInfo.damage, knife.speed));
        Frames(30);
        Assert.Equal(enemy.maxHp - 64, enemy.currentHp);
        // He was about to throw again.
        Assert.False(hero.canBeAtk);
        Hold(Key.S);
        Frames(30);
        Assert.Equal(enemy.maxHp - 64, enemy.currentHp);
        Assert.Empty(Shots());
        Assert.Equal(0.5f / 0.6f, hero.anim!.GetFloat("AtkSpd"), 1e-4f);
        Assert.Empty(Lines);
    }

    /// <summary>
    /// Disarm lasts 1 s, which is 50 frames; the next 15 leave him time to begin an attack and
    /// throw.
    /// </summary>
    [Fact]
    public void Throws_nothing_while_he_is_disarmed() {
        Target(0, 10);
        hero.AdditionTrigger(new(AdditionType.Disarm, 0, 1));
        Frames(50);
        Assert.Empty(Shots());
        Frames(15);
        Assert.NotEmpty(Shots());
    }

    // Who of three is chosen: one at 5 behind a rock, one at 9 in the open, or one at 5 with another rock before the other.
    [Theory]
    [InlineData("Alibaba", 1, 0)]
    [InlineData("Elsa", 1, 0)]
    [InlineData("Alice", 0, 0)]
    [InlineData("Bobby", 0, 0)]
    [InlineData("RedHood", 0, 0)]
    public void Chooses_by_the_way_he_fights(string role, int chosen, int chosenIfAllHide) {
        hero.Node.DestroyNow();
        var player = Hero(role);
        // The index is what the table refers to: 0 is the near one behind the rock, 1 the far one
        // in the open.
        CharacterEnemy[] enemies = [Target(0, 5), Target(9, 0)];
        Barrier(0, 3);
        Frames(2);
        player.FindEnemy();
        Assert.Same(enemies[chosen], player.enemyTarget);
        // The mark must be on for the chosen enemy and off for the other.
        Assert.Equal((chosen == 0, chosen == 1), (enemies[0].helo!.Active, enemies[1].helo!.Active));
        Barrier(5, 0);
        player.FindEnemy();
        Assert.Same(enemies[chosenIfAllHide], player.enemyTarget);
        // Both enemies are now out of reach, at 5 and 9 against 4. Only RedHood gives up her
        // target then.
        player.atkDis.finalValue = 4;
        player.FindEnemy();
        Assert.Equal(role == "RedHood", player.enemyTarget is null);
    }

    /// <summary>
    /// The nine knives are two in front, one to each side, one behind and two pairs aslant, at 30
    /// and 60 degrees. The two in front stand half a unit left and right of the middle. The list is
    /// compared in order, so the order of throwing counts too.
    /// </summary>
    [Fact]
    public void Skills_shape_the_volley() {
        var skills = SkillManager.instance;
        (skills.frontAtk, skills.sideAtk, skills.behindAtk, skills.slopeAtk) = (2, 1, 1, 2);
        hero.FireAttack();
        var courses = Shots().Select(static s => (X: MathF.Round(s.Node.Position.X, 2), Z: MathF.Round(s.Node.Position.Z, 2), Yaw: MathF.Round(s.Node.Euler.Y))).ToList();
        Assert.Equal([(-0.5f, 1, 0), (0.5f, 1, 0), (0, 0.5f, 90), (0, 0.5f, 270), (0, 1, 180), (0, 1, 330), (0, 1, 30), (0, 1, 300), (0, 1, 60)], courses);
        // Places are given from the middle outwards, by turns to either side.
        Assert.Equal([0, 1, -1, 2, -2], VolleyPattern.Offset(5));
    }

    /// <summary>
    /// Every third attack from the second on does double damage, and every fifth from the seventh
    /// on is a crit, so both meet at 17. The hero's crit rate is 0, so no crit here is luck. Ten
    /// previews before each attack would shift both rows if they moved the counters.
    /// </summary>
    [Fact]
    public void Some_attacks_count_more_and_previews_nothing() {
        SkillManager.instance.focusAtk = 2;
        SkillTableInfo.Of(Skill_Type.FOCUS_ATK)!.basis = 0.5f;
        Own(Prop_Item.钢笔尖);
        var (doubled, critical) = (new List<int>(), new List<int>());
        for (int i = 1; i <= 17; i++) {
            for (int preview = 0; preview < 10; preview++) hero.GetDamageInfoByPropAndSkill(false, hero.GetDamage());
            var hit = hero.GetDamage(true);
            if (hit.damage == 128) doubled.Add(i);
            if (hit.critMult > 1) critical.Add(i);
        }
        Assert.Equal([2, 5, 8, 11, 14, 17], doubled);
        Assert.Equal([7, 12, 17], critical);
    }

    // Figures of hits by where they come from, with 5 points of defence, 3 against bullets and 7 against bodies.
    [Theory]
    [InlineData(DamageSource.EnemyBullet, ElementAttribute.NULL, 20, 12)]
    [InlineData(DamageSource.Collision, ElementAttribute.NULL, 20, 8)]
    [InlineData(DamageSource.Collision, ElementAttribute.NULL, 6, 1)]
    [InlineData(DamageSource.Sunkens, ElementAttribute.NULL, 20, 15)]
    [InlineData(DamageSource.Sunkens, ElementAttribute.FIRE, 20, 20)]
    [InlineData(DamageSource.EnemyThorns, ElementAttribute.NULL, 500, 495)]
    [InlineData(DamageSource.Undefended, ElementAttribute.NULL, 20, 20)]
    public void Defends_by_where_a_hit_comes_from(DamageSource source, ElementAttribute element, int damage, int taken) {
        (hero.def, hero.def_bullet, hero.def_collision) = (5, 3, 7);
        Assert.Equal(taken, hero.TakeDamage(new(damage, sourceType: source) { attribute = element }));
        Assert.Equal((800 - taken, 800 - taken), (hero.currentHp, Record.CurrentHp.Value));
        // Right after a hit nothing more is felt but what he pays himself.
        Assert.Equal(source == DamageSource.Undefended ? taken : 0, hero.TakeDamage(new(damage, sourceType: source) { attribute = element }));
    }

    /// <summary>
    /// The rescues are spent in a fixed order, one for each hit: first againstDeath, which leaves
    /// some health, then the doll, which leaves the health as it was, then the additional life,
    /// which fills it up and slows time for a moment.
    /// </summary>
    [Fact]
    public void Each_deadly_hit_spends_one_rescue() {
        Own(Prop_Item.替身玩偶);
        SkillManager.instance.additionalNum = 1;
        hero.baseMaxHp = hero.maxHp = 50;
        hero.SetHp(50);
        Record.SetGameStatus(true);
        Hit();
        Assert.InRange(hero.currentHp, 1, 50);
        Assert.Equal((false, 0), (hero.againstDeath, Record.AgainstDeath.Value));
        int left = hero.currentHp;
        Hit();
        Assert.Equal((left, 0), (hero.currentHp, PropManager.instance.propList[Prop_Item.替身玩偶]));
        Hit();
        Assert.Equal((50, false, 0.3f), (hero.currentHp, hero.isDead, Time.Scale));
        Frames(30);
        Assert.Equal(1, Time.Scale);
        Frames(30);
        // Both remaining ways out are closed by hand, so that the next hit is the last.
        SkillManager.instance.additionalNum = 0;
        hero.againstDeath = false;
        Hit();
        Assert.Equal((0, true, false), (hero.currentHp, hero.isDead, Record.GetGameStatus()));

        // Coming back uses up the one revival, fills his health and sets the game running again. A
        // second later he still can't be hurt.
        GameManager.instance.remainingNum = 1;
        UIManager.Instance.PopAllPanel();
        GameManager.instance.RestartGame();
        hero.Resurgence();
        Assert.Equal((50, false, 0, true), (hero.currentHp, hero.isDead, Record.ResurgenceNum.Value, Record.GetGameStatus()));
        Frames(50);
        Assert.Equal(0, hero.TakeDamage(new(500)));
        Assert.NotEqual("Dead", hero.anim!.Current().Name);

        // Six seconds pass after a hit so that the guard it starts is over before the next. In
        // slow motion no time passes here, because the test looks at that moment itself.
        void Hit() {
            hero.TakeDamage(new(500));
            if (Time.Scale == 1) Frames(300);
        }
    }

    /// <summary>
    /// From level 1, a gain of 200 pays 50, 60 and 70 and leaves 20 of the 80 that level 4 needs.
    /// </summary>
    [Fact]
    public void One_gain_can_be_several_levels_up_to_one_above_the_cap() {
        int[] needs = [50, 60, 70, 80];
        for (int i = 0; i < needs.Length; i++) StaticGroup<UserDataInfo>.Infos[i + 1].player = needs[i];
        hero.levelEp = 50;
        hero.PlayerEpUp(200, 100);
        Assert.Equal((100, 100, true), (hero.currentCoin, Record.BattleCoin.Value, hero.isLevelUp));
        Assert.Equal((4, 20f, 80f, 4, 20), (hero.currentLevel, hero.currentEp, hero.levelEp, Record.CurrentLv.Value, Record.CurrentEp.Value));
        // The first huge gain stops at 10, the next still brings 11, and the third nothing more.
        foreach (int level in (int[])[10, 11, 11]) {
            hero.PlayerEpUp(1e5f, 1);
            Assert.Equal(level, hero.currentLevel);
        }
        LevelManager.instance.curSchemaType = SchemaType.EndlessSchema;
        hero.maxEpLevel = 21;
        // The points that couldn't be spent were kept: in the endless mode a gain of 1 is enough
        // to turn them into some ninety levels, far past maxEpLevel.
        hero.PlayerEpUp(1, 1);
        Assert.True(hero.currentLevel > 100);
        float last = StaticGroup<UserDataInfo>.Infos[11].player;
        // Level 11 costs what its row says, and later ones more: 54 on top at 19 and 108 at 20.
        Assert.Equal([last, last + 54, last + 108], [CharacterPlayer.EpToLeave(11), CharacterPlayer.EpToLeave(19), CharacterPlayer.EpToLeave(20)]);
    }

    /// <summary>
    /// Each figure is worked out only when its update is called, so every change below is followed
    /// by the matching one. The talent of 150 makes 800 health into 950.
    /// </summary>
    [Fact]
    public void Figures_follow_talents_extras_and_health() {
        var row = hero.GetRoleData();
        UserDataManager.instance.TalentCurLevel.Value.m_curLevelNum[TalentType.HP] = 150;
        UserDataManager.instance.TalentCurLevel.Value.m_curLevelNum[TalentType.ASPD] = 100;
        hero.UpdatePlayerInfo();
        Assert.Equal((950, 0.5f), (hero.maxHp, hero.atkCd));
        // Even an extra of 3 brings the dodge no higher than 0.7.
        hero.entryDic[EquipEffect.闪避] = new() { effect_f = 3 };
        hero.entryDic[EquipEffect.条件暴伤提升] = new();
        hero.UpdateDodge();
        Assert.Equal(0.7f, hero.dodge);
        hero.critDamageUpWhenLowHp = 0.5f;
        Own(Skill_Type.ANGER);
        // 474 is just under half of 950, so the crit bonus for low health applies. ANGER adds the
        // share of health that is missing: 2 - 474 / 950 is about 1.501, and times 64 that rounds
        // to 96.
        hero.SetHp(474);
        hero.UpdateCharacterDamage();
        Assert.Equal((2.5f, Space.Round((2 - 474 / 950f) * 64)), (hero.critMult, hero.damageValueInfo.finalValue));
        Own(Skill_Type.EXCEED_SPEED);
        LevelManager.instance.enemyBuffsList = [AdditionType.攻速降低];
        hero.UpdateAtkCd();
        // The slowing by 1.3 comes on top of the limit, so the result may lie above it.
        Assert.Equal(row.atkSpeedLimit * 1.3f, hero.atkCd, 1e-5f);

        // In a challenge only the chapter counts.
        UserDataManager.instance.CurSchemaIsChallenge.Value = true;
        GameManager.instance.selectChapter = 77;
        StaticGroup<ChapterTableInfo>.Infos[77] = new() { heroHp = [900], heroAtk = [70] };
        // The first factor is for attack, the second for health: 70 x 1.5 = 105 and 900 x 1.2 =
        // 1080. The talent's 150 is left out.
        row.challenge = [1.5f, 1.2f];
        hero.UpdatePlayerInfo();
        Assert.Equal((1080, 105, 0), (hero.maxHp, hero.damageValueInfo.baseValue, hero.levelUpReplyHp));
    }

    /// <summary>
    /// The speed is worked out again each frame by going through the buffs in order, so turning the
    /// list round is enough to change it. SpeedUp last gives 1.5 times the speed; Muddy last brings
    /// that down to 1, although its own value here is 0.
    /// </summary>
    [Fact]
    public void Slows_add_up_and_a_speed_up_overrules_what_came_before() {
        float speed = hero.GetRoleData().speed;
        hero.AdditionTrigger(new(AdditionType.Muddy, 0, 9));
        hero.AdditionTrigger(new(AdditionType.SpeedUp, 1.5f, 9));
        Frames(2);
        Assert.Equal(speed * 1.5f, hero.speed, 1e-3f);
        hero.buffs.Reverse();
        Frames(1);
        Assert.Equal(speed, hero.speed, 1e-3f);
    }

    /// <summary>
    /// The stun lasts 25 frames. W is held all the while, so he sets off without a new key press as
    /// soon as it ends.
    /// </summary>
    [Fact]
    public void Stun_holds_him_until_it_ends() {
        Frames(2);
        hero.AdditionTrigger(new(AdditionType.Vertigo, 0, 0.5f));
        Hold(Key.W);
        Frames(20);
        Assert.Equal(0, hero.Node.Position.Z);
        Frames(12);
        Assert.True(hero.Node.Position.Z > 0.5f);
    }

    /// <summary>
    /// The attack is started by hand, so that the stun falls between its beginning and the throw.
    /// The 60 frames end inside the stun of 2 s: the knife must not come out late, and he can't
    /// change his state yet.
    /// </summary>
    [Fact]
    public void Stun_breaks_an_attack_that_has_only_just_begun() {
        Target(0, 8);
        Frames(2);
        hero.AtkEnd();
        hero.FindEnemy();
        hero.BeAtkEvent();
        Assert.False(hero.canBeAtk);
        hero.AdditionTrigger(new(AdditionType.Vertigo, 0, 2));
        Frames(60);
        Assert.Empty(Shots());
        Assert.False(hero.canChangeStatus);
    }

    /// <summary>
    /// The second number is the level of continuousAtk a shot needs, so at level 2 the first two
    /// are thrown and the third is not. Text without numbers, an attack that doesn't exist and a
    /// missing bullet are each logged once instead of breaking the fight.
    /// </summary>
    [Fact]
    public void Clips_add_shots_by_level_of_the_skill() {
        ExpectErrors("Alibaba");
        var relay = hero.model!.Get<AnimController>()!;
        SkillManager.instance.continuousAtk = 2;
        foreach (string args in (string[])["0_1", "0_2", "0_3"]) relay.AddShotPot(args);
        Assert.Equal(2, Shots().Count);
        relay.AddShotPot("two");
        relay.DoAttack(9);
        hero.bulletPrb = null;
        relay.DoAttack(0);
        Assert.Equal(3, Lines.Count(static l => l.Contains("Alibaba")));
    }

    // What a template gets wrong is named with its place, and he fights with the rest.
    [Theory]
    [InlineData("muzzle=\"nowhere\"", "", "'nowhere'")]
    [InlineData("bulletPrb=\"Bullet/Nothing\"", "", "'Bullet/Nothing'")]
    [InlineData("", "<attackSkill><do>MeleeAttack(wide_1); FireAttack</do></attackSkill>", "'wide_1'")]
    public void Fights_on_with_what_he_has(string fields, string inside, string named) {
        ExpectErrors("Hero/Broken");
        hero.Node.DestroyNow();
        Templates.Define("Hero/Broken", Template.FromText($"""<Use template="Hero/Alibaba" {fields}>{inside}</Use>""", "Hero/Broken"));
        var enemy = Target(0, 8);
        Hero("Broken");
        Frames(40);
        Assert.Contains(Lines, l => l.Contains("Hero/Broken") && l.Contains(named));
        Assert.Equal(enemy.maxHp - 64, enemy.currentHp);
    }

    /// <summary>
    /// He is kept from attacking, so the 64 that the near enemy loses can only come from the dodge.
    /// The enemy at 6 is out of its reach and loses nothing.
    /// </summary>
    [Fact]
    public void A_dodge_can_send_everyone_flying() {
        Own(Skill_Type.BEAT_BACK);
        hero.canBeAtk = false;
        CharacterEnemy near = Target(2, 0), far = Target(6, 0);
        Frames(10);
        // The list set by Hero() rules out dodging and would spoil the dodge of 1.
        LevelManager.instance.enemyBuffsList = [];
        hero.dodge = 1;
        hero.TakeDamage(new(100));
        Frames(20);
        Assert.Equal((800, 936, 1000), (hero.currentHp, near.currentHp, far.currentHp));
        Assert.InRange(near.Node.Position.X, 4, 8);
    }

    /// <summary>
    /// Without the prop the call does nothing. With a basis of 0.5 the shadow's knife does half of
    /// 64. It comes between 0.9 and 1.2 s after the call, and by 1.6 s the shadow has left the
    /// scene.
    /// </summary>
    [Fact]
    public void Shadow_throws_the_same_later_and_is_gone() {
        hero.Get<AlibabaKit>()!.ShadowAttack();
        Assert.Null(Node.Named("Shadow_Player"));
        Own(Prop_Item.阿里巴巴专属);
        PropInfo.Of(Prop_Item.阿里巴巴专属)!.basis = 0.5f;
        hero.Get<AlibabaKit>()!.ShadowAttack();
        Frames(45);
        Assert.Empty(Shots());
        Frames(15);
        Assert.Equal(32, Assert.Single(Shots()).finalDamageInfo.damage);
        Frames(20);
        Assert.Null(Node.Named("Shadow_Player"));
    }

    /// <summary>
    /// The experience is paid at once, while he himself is removed only within the next 2.1 s.
    /// Level and points are compared together, because a gain may raise the one and leave the other
    /// as it was.
    /// </summary>
    [Fact]
    public void AFinalDeathPaysTheRunsExperienceAndRemovesHim() {
        var account = UserDataManager.instance.AccountInfo.Value;
        var before = (account.accountLv, account.curExp);
        hero.SureDead();
        Assert.NotEqual(before, (account.accountLv, account.curExp));
        Frames(105);
        Assert.True(hero.Gone);
    }
}
