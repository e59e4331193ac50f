using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>What happens when the last enemy is gone, and what the screen over the battle says.</summary>
public sealed class RoomClearTests : RunWorld {
    [Fact]
    public void The_last_kill_brings_coins_and_experience_once_and_opens_the_door() {
        journey.Play(1);
        int coins = Level.coinNum;
        KillAll();
        Assert.Equal((coins, 54f, 1, 1), (Hero.currentCoin, Hero.Ep, Level.levelPass, TaskAndAchiveManager.PassLevelCount));
        Assert.NotEmpty(Level.coinList);
        int shown = Hud.currentCoinNum;
        Frames(1);
        Assert.Equal(shown + 1, Hud.currentCoinNum);
        Assert.False(IsGateOpen);
        Frames(14);
        Assert.Equal((true, coins, 54f), (IsGateOpen, Hero.currentCoin, Hero.Ep));
        Frames(150);
        Assert.Empty(Level.coinList);
        Assert.Equal((coins, coins.ToString()), (Hud.currentCoinNum, Hud.coinNumText.Value));
    }

    [Fact]
    public void What_the_fallen_leave_behind_still_hurts() {
        journey.Play(1);
        Hero.injuredCd = 0;
        var hit = new DamageInfo(100, EnemyManager.instance.enemyList[0]);
        var shot = ObjectPool.GetInstance().GetObj("Bullet1", Hero.Node.Position + new Vector3(0, 1, 4), Space.Yaw(180))!.Get<BulletBase>()!;
        shot.finalDamageInfo = hit;
        shot.Init();
        var fire = ObjectPool.GetInstance().GetObj("ExplosionBurning", Hero.Node.Position, Quaternion.Identity)!.Get<ExplosionBase>()!;
        fire.FinalDamageInfo = hit;
        Hero.PropertyDamage(ElementAttribute.POISON, 1);
        KillAll();
        int health = Hero.currentHp;
        Frames(50);
        Assert.Equal((1, true), (Level.levelPass, Hero.ContainsBuff(AdditionType.Poison)));
        Assert.True(Hero.currentHp < health - 200, $"{health} {Hero.currentHp}");
    }

    [Fact]
    public void Who_falls_in_the_mist_of_the_gate_lies_in_the_next_room_and_may_be_revived_there() {
        journey.Play(1);
        Hero.levelEp = 9999;
        KillAll();
        screen.Until(static () => IsGateOpen);
        Hero.Node.Position = LevelFloor.instance.wallParent!.Find("door")!.Position.Flat();
        Frames(20);
        Hero.Dead();
        screen.Until<ResurgencePanel>();
        // The light is on him, though he fell at the other end of the screen.
        var light = Node.Named("dusk")!.Rect!.AnchoredPosition;
        Assert.Equal((2, 0, 0f), (Level.Level, Level.levelPass, Vector2.Distance(light, Camera.Main!.ToScreen(Hero.Node.Position + Hero.modelInfo.center))));
        screen.Tap("ResurgencePanel/revive");
        journey.Play(3);
    }

    [Fact]
    public void The_trailing_boss_bar_follows_under_steady_fire() {
        journey.Play(1);
        var enemy = EnemyManager.instance.enemyList[0];
        enemy.data.type = EnemyType.Boss;
        Frames(2);
        enemy.maxHp = 5000;
        enemy.currentHp = 5000;
        Hud.ShowBossHP(EnemyManager.instance.GetAllEnemyHp(), isInit: true);
        for (int hit = 0; hit < 10; hit++) {
            enemy.currentHp -= 300;
            Hud.UpateBossHp();
            Frames(12);
        }
        Assert.InRange(Hud.bossHpBg_slider.Value - Hud.bossHp_slider.Value, 1, 1000);
    }

    [Fact]
    public void Only_an_endless_run_jumps_at_the_door() {
        journey.Play(1);
        Level.endlessJumpLevel = 25;
        journey.Play(2);
        Assert.Equal(2, Level.Level);
    }

    [Fact]
    public void A_room_whose_enemies_just_vanish_opens_too() {
        journey.Play(1);
        foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) enemy.DestroySelf();
        Frames(15);
        Assert.Equal((1, 54f), (Level.levelPass, Hero.Ep));
    }

    [Fact]
    public void A_room_that_got_no_enemies_opens_too() {
        journey.Play(1);
        foreach (var row in StaticGroup<LevelData>.Infos.Values.Where(static r => r.type == LevelType.Normal)) row.monster = [[0]];
        KillAll();
        Level.SwitchLevel(isFirst: false);
        Frames(20);
        Assert.Equal((2, 1, 108f), (Level.Level, Level.levelPass, Hero.Ep));
    }

    [Fact]
    public void A_challenge_gives_experience_but_nothing_to_pick_up() {
        UserDataManager.instance.CurSchemaIsChallenge.Value = true;
        journey.Play(1);
        KillAll();
        Frames(15);
        Assert.Equal((0, 54f, 1), (Hero.currentCoin, Hero.Ep, Level.levelPass));
        Assert.Empty(Level.coinList);
    }

    [Theory]
    [InlineData(LevelType.Normal, 23, 0.3f, "WENHAOTempReplyHP")]
    [InlineData(LevelType.Normal, 23, 0.31f, null)]
    [InlineData(LevelType.Normal, 24, 0.25f, null)]
    [InlineData(LevelType.Boss, 20, 0.8f, "WENHAO")]
    public void The_hurt_meet_a_fairy_and_a_boss_leaves_a_question(LevelType type, int level, float health, string? comes) {
        journey.Play(1);
        UserDataManager.instance.GameNumber.Value = 4;
        Level.curLevelData = new() { type = type, wave = 1 };
        Level.Level = level;
        Hero.currentHp = (int)(Hero.maxHp * health);
        KillAll();
        Frames(15);
        Assert.Equal(comes is null ? [] : [comes], Level.eventGOList.Select(static e => e.Name));
        Assert.Equal(comes is null, IsGateOpen);
        Frames(90);
        Assert.True(IsGateOpen);
        // Fairies come once in a run.
        Level.DestroyALLEvent();
        Level.CreateEventTrigger(FloorEvent.HealFairy, isFloorTop: true);
        Assert.Equal(comes is "WENHAOTempReplyHP", Level.eventGOList.Count == 0);
        UserDataManager.instance.BestScore.Value.maxChapter = 2;
        for (int i = 0; i < 2; i++) Level.CreateEventTrigger(FloorEvent.Fairy, isFloorTop: true);
        Assert.Single(Level.eventGOList, static e => e.Name == "WENHAOTemp");
    }

    [Fact]
    public void An_angel_heals_or_surprises_but_not_both() {
        journey.Play(5);
        Assert.Equal(["JIAHAO", "WENHAO"], Level.eventGOList.Select(static e => e.Name));
        Assert.Equal(1, Level.levelPass);
        Hero.currentHp = 100;
        var gifts = Level.eventGOList.ToArray();
        Frames(30);
        Hero.Node.Position = gifts[0].Position.Flat();
        Frames(30);
        Assert.Equal(100 + (int)(0.3f * Hero.baseMaxHp), Hero.currentHp);
        Assert.All(gifts, static g => Assert.True(g.Gone));
    }

    [Fact]
    public void A_soldier_leads_to_an_elite_that_counts_as_no_room_met() {
        journey.Play(1);
        Meetings.Open(Event_Type.恶名通缉);
        screen.Tap("SoldierPanel/accept");
        KillAll();
        Frames(30);
        Restart();
        Enter(goesOn: true);
        journey.Play(2);
        Assert.Equal((1015100, 3, false), (Level.curLevelID, Level.usedLevelID.Count, Level.usedLevelID.Contains(1015100)));
        Assert.Equal(Level.usedLevelID[^1], Record.CurLevelID.Value);
        KillAll();
        Assert.Equal((1, 0, true), (Record.EliteLevelNum.Value, Record.Bounty.Value, DataCoder.LoadValue<bool>("FirstSoldierEvent")));
        Assert.True(PropManager.instance.IsHaveProp(Prop_Item.替身玩偶));
    }

    [Fact]
    public void A_boss_takes_the_place_of_the_experience_until_it_falls() {
        journey.Play(10);
        Frames(10);
        Assert.Equal((true, false), (Hud.bossHp.Active, Hud.playerEp_slider.Node.Active));
        Assert.Equal(EnemyManager.instance.GetAllEnemyHp(HpMeasure.Max), Hud.bossMaxHp);
        var boss = EnemyManager.instance.enemyList[0];
        boss.TakeDamage(new(boss.currentHp / 2));
        Assert.Equal(EnemyManager.instance.GetAllEnemyHp(), Hud.bossHp_slider.Value);
        KillAll();
        Assert.Equal((false, true), (Hud.bossHp.Active, Hud.playerEp_slider.Node.Active));
    }

    [Fact]
    public void Banners_wait_for_each_other_and_icons_show_what_is_left() {
        journey.Play(0);
        Hud.ShowChooseSkillText("first", "a");
        Hud.ShowChooseSkillText("second", "b");
        Frames(200);
        Assert.Equal("first", Hud.chooseSkillText.Value);
        Hud.OnPauseGameClick();
        Frames(1);
        Assert.Equal(0, Hud.banner.Alpha);
        journey.Screen.Until<PausePanel>().Close();
        journey.Screen.Until(() => UIManager.Instance.mPanelStack.Count == 0);
        Frames(20);
        Assert.Equal(("second", true), (Hud.chooseSkillText.Value, Hud.chooseSkill.Active));
        Frames(220);
        Assert.Equal((false, true), (Hud.chooseSkill.Active, Hud.isShowSkillText));

        PropManager.instance.propList[Prop_Item.替身玩偶] = PropManager.instance.propList[Prop_Item.护身符] = 1;
        Hero.injureProtect = 1;
        Hud.ShowPorp(Prop_Item.替身玩偶);
        Hud.ShowPorp(Prop_Item.护身符);
        Frames(2);
        var icons = Hud.skillPropGrid.GetAllBelow<SkillPropShowItem>();
        PropManager.instance.propList[Prop_Item.替身玩偶] = 0;
        Hero.injureProtect = 0;
        PropManager.instance.PropEffect(Prop_Item.替身玩偶);
        PropManager.instance.PropEffect(Prop_Item.护身符);
        Frames(40);
        Assert.Equal((false, true), (icons[0].Node.Active, icons[1].Node.Active));
        Assert.Equal(icons[1].itemShowGrayColor[1], icons[1].Node.Find("Item")!.Get<Image>()!.Color);
    }

    [Fact]
    public void The_back_key_opens_and_closes_the_pause_and_another_window_or_none_opens_it() {
        journey.Play(1);
        Press();
        Assert.Equal((0f, typeof(PausePanel)), (Time.Scale, UIManager.Instance.mPanelStack.Peek().GetType()));
        ((PausePanel)UIManager.Instance.mPanelStack.Peek()).OnReturnHomeClick();
        Press();
        Assert.Equal(2, UIManager.Instance.mPanelStack.Count);
        ((AlertPanel)UIManager.Instance.mPanelStack.Peek()).cancelButton.Click();
        Press();
        Frames(20);
        Assert.Equal((1f, 0), (Time.Scale, UIManager.Instance.mPanelStack.Count));
        Input.LoseFocus();
        Frames(1);
        Assert.IsType<PausePanel>(Screen.Top);
        Press();
        // An ad may end while the player is still away.
        UIManager.Instance.PushPanel(UIPanelType.RESURGENCE_PANEL);
        Input.TellFocus(false);
        Frames(1);
        UIManager.Instance.BackToLastPanel();
        Frames(1);
        Assert.IsType<PausePanel>(Screen.Top);
        Input.TellFocus(true);
        Press();
        Loop.SetBackground(true);
        Loop.SetBackground(false);
        Frames(1);
        Assert.IsType<PausePanel>(Screen.Top);

        void Press() {
            Input.Tell(Key.Escape, true);
            Frames(1);
            Input.Tell(Key.Escape, false);
            Frames(1);
        }
    }
}
