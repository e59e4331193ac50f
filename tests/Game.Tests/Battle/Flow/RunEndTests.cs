using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The pause, the revival, the chest and the settlement.</summary>
public sealed class RunEndTests : RunWorld {
    private static UserDataManager Profile => UserDataManager.instance;
    private static (long Coins, long Diamonds, int Stones, int Medals, int Scrolls, int Pieces) Owned =>
        (Profile.CoinValue, Profile.DiamondValue, Profile.UserItemNum(ItemType.洗炼石), Profile.UserItemNum(ItemType.勋章), EquipManager.instance.ReturnEquipScroll((EquipPart)5), Profile.GetEquipCount.Value);

    public RunEndTests() => Enter();

    private T Die<T>() where T : BasePanel {
        Hero.Dead();
        screen.Until(static () => Screen.Top is not null);
        return Assert.IsType<T>(Screen.Top);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_settlement_pays_what_it_shows_once_even_if_the_game_is_closed_on_it_or_listeners_fail(bool isClosed, bool listenersFail) {
        var before = Owned;
        Level.Level = 12;
        (Hero.currentCoin, Hero.currentDiamond, Hero.stoneDropNum) = (300, 4, 7);
        Hero.equipPartList = [(EquipPart)5, (EquipPart)1, (EquipPart)5];
        Hero.equipItemList = [new(1, 2, 0), new(1, 2, 0), new(1, 2, 10), new(1, 2, 0)];
        GameManager.instance.remainingNum = 0;
        var settlement = Die<SettlementPanel>();
        // 64 experience, and a fifth more for a chapter that is new to the player.
        Assert.Equal("76 300 7 4 2 1 3 1", string.Join(' ', settlement.rewardParent.GetAllBelow<ShowRewardItem>().Select(static cell => cell.num.Value)));
        Assert.EndsWith("\n1-11", settlement.LevelText.Value);
        Assert.False(settlement.passed.Node.Active);
        Assert.Equal((before, 11, false), (Owned, Profile.BestScore.Value.maxLv, Record.GetGameStatus()));
        if (listenersFail) {
            foreach (string name in (string[])["AcountUp", "ChangeCoin", "EquipScrollCoutChange", EquipManager.ChangeEvent])
                settlement.AddEventListener(name, static _ => throw new InvalidOperationException("broken listener"));
        }
        if (isClosed) Restart();
        else journey.Again();
        Assert.Equal(listenersFail, journey.Errors.Count > 0);
        Assert.All(journey.Errors, static error => Assert.Contains("broken listener", error));
        journey.Forgive();
        Restart();
        Assert.Equal((before.Coins + 300, before.Diamonds + 4, before.Stones + 7, before.Medals, before.Scrolls + 2, before.Pieces + 4), Owned);
        Assert.Equal(76, Profile.AccountInfo.Value.curExp + Enumerable.Range(1, Profile.AccountInfo.Value.accountLv - 1).Sum(static level => UserDataInfo.Of(level)!.account));
    }

    [Fact]
    public void The_last_skills_banner_does_not_come_back_when_the_settlement_closes() {
        Hud.ShowChooseSkillText("last", "a");
        GameManager.instance.remainingNum = 0;
        Die<SettlementPanel>().Close();
        Frames(1);
        Assert.False(screen.IsShown("MainGamePanel/skillName"));
    }

    [Theory]
    [InlineData("falls")]
    [InlineData("is asked")]
    [InlineData("is revived")]
    public void A_game_closed_while_the_hero_falls_or_may_be_revived_loses_nothing(string moment) {
        var before = Owned;
        Record.Level.Value = Level.Level = 31;
        Hud.UpateCoinNum(300);
        Record.StoneDropNum.Value = Hero.stoneDropNum = 3;
        Record.MedalDropNum.Value = Hero.medalDropNum = 2;
        Hero.Dead();
        // His poison kills the last enemy.
        Hud.UpateCoinNum(500);
        if (moment != "falls") screen.Until<ResurgencePanel>();
        if (moment == "is revived") screen.Tap("ResurgencePanel/revive");
        Restart();
        bool goesOn = moment == "is revived";
        Assert.Equal((goesOn, goesOn ? 0 : 30), (Record.GetGameStatus(), Profile.BestScore.Value.maxLv));
        Assert.Equal(goesOn ? before : before with { Coins = before.Coins + 800, Stones = before.Stones + 3, Medals = before.Medals + 2 }, Owned);
        Restart();
        Assert.Equal(before.Coins + (goesOn ? 0 : 800), Owned.Coins);
    }

    [Fact]
    public void A_fallen_heros_damaged_record_sets_no_best_score() {
        Hero.Dead();
        Record.Chapter.Value = 99;
        Restart();
        Assert.Equal((false, 0), (Record.HasFallen.Value, Profile.BestScore.Value.maxLv));
    }

    [Fact]
    public void An_endless_run_that_the_next_start_drops_is_paid() {
        long before = Profile.CoinValue;
        Profile.RecordEndlessScore(Hero.playerRole, 1);
        GameManager.instance.selectSchemaType = SchemaType.EndlessSchema;
        Level.StartGame(1);
        journey.Play(3);
        Hud.UpateCoinNum(500);
        int coins = Hero.currentCoin;
        Restart();
        Assert.Equal((false, before + coins, 2), (Record.GetGameStatus(), Profile.CoinValue, Profile.GetBestEndlessScore().level));
    }

    [Theory]
    [InlineData(5, SchemaType.NormalSchema, 1, 1, 40)]
    [InlineData(6, SchemaType.NormalSchema, 1, 0, 40)]
    [InlineData(6, SchemaType.NormalSchema, 0, 0, 10)]
    [InlineData(6, SchemaType.EndlessSchema, 1, 1, 7)]
    public void One_revive_is_free_in_the_first_five_runs_then_costs_scrolls_or_diamonds(int run, SchemaType mode, int scrolls, int scrollsLeft, int diamondsLeft) {
        (Profile.GameNumber.Value, Profile.DiamondValue, Level.curSchemaType, Level.Level) = (run, 40, mode, 50);
        Profile.Items.Value[ItemType.复活卷轴] = scrolls;
        Die<ResurgencePanel>();
        screen.Tap("ResurgencePanel/revive");
        Assert.Equal((scrollsLeft, diamondsLeft), (Profile.UserItemNum(ItemType.复活卷轴), Profile.DiamondValue));
        Assert.Equal((false, Hero.maxHp, 1), (Hero.isDead, Hero.currentHp, Time.Scale));
        Die<SettlementPanel>();
    }

    [Theory]
    [InlineData(SchemaType.HeroSchema, "<color=yellow>1-11</color>", "playTimes 2|1-11|")]
    [InlineData(SchemaType.EndlessSchema, "\n11", "EndlessMode 1|12|ALIBABA")]
    public void A_death_in_another_mode_is_recorded_for_that_mode(SchemaType mode, string title, string report) {
        List<string> reports = [];
        EventTracker.Tracked += (name, value) => reports.Add($"{name} {value}");
        Record.CursesLevel.Value = 101;
        GameManager.instance.selectSchemaType = mode;
        Level.StartGame(1);
        Assert.Equal(0, Record.CursesLevel.Value);
        journey.Play(1);
        Level.Level = 12;
        GameManager.instance.remainingNum = 0;
        var settlement = Die<SettlementPanel>();
        bool isEndless = mode == SchemaType.EndlessSchema;
        Assert.EndsWith(title, settlement.LevelText.Value);
        Assert.Contains(reports, line => line.StartsWith(report, StringComparison.Ordinal));
        Assert.Equal((0, isEndless ? 0 : 11, isEndless ? 11 : 0), (Profile.BestScore.Value.maxLv, Profile.BestHeroScore.Value.maxLv, Profile.GetBestEndlessScore().level));
        Assert.Equal((false, !isEndless), (settlement.rankingShow.Active, settlement.record[^1].Node.Active));
    }

    [Fact]
    public void A_challenge_walked_to_its_end_gives_a_medal_and_nothing_else() {
        Profile.CurSchemaIsChallenge.Value = true;
        Level.Level = 50;
        GameManager.instance.StopGame();
        var settlement = screen.Until<SettlementPanel>();
        Assert.Equal((false, false, 0), (settlement.rankingShow.Active, settlement.rewardItemList.Active, settlement.loot!.exp));
        Assert.True(ChapterManager.HaveChallengaRecord(SchemaType.NormalSchema, 1, Hero.playerRole));
    }

    [Fact]
    public void The_countdown_ends_the_run_after_five_seconds_in_which_the_player_was_there() {
        Die<ResurgencePanel>();
        float opened = Time.Real;
        Input.TellFocus(false);
        screen.Wait(10);
        Input.TellFocus(true);
        opened += 10;
        screen.Until<SettlementPanel>();
        Assert.InRange(Time.Real - opened, 4.95f, 5.1f);
    }

    [Fact]
    public void The_countdown_waits_while_the_player_drags_the_window() {
        var revive = Die<ResurgencePanel>();
        screen.Wait(1.5f);
        Loop.Frame(10);
        screen.Wait(0.2f);
        Assert.Equal((revive, "4"), (Screen.Top, revive.countText.Value));
    }

    [Fact]
    public void The_shop_holds_the_countdown_and_returns_to_the_revive_even_after_an_event_opened_it() {
        (Profile.GameNumber.Value, Profile.DiamondValue) = (6, 0);
        Meetings.Open(Event_Type.女巫的契约钻石版);
        foreach (string button in (string[])["WitchPanel/more", "ShopPanel/close", "WitchPanel/leave"]) screen.Tap(button);
        var revive = Die<ResurgencePanel>();
        screen.Wait(2);
        screen.Tap("ResurgencePanel/revive");
        screen.Wait(6);
        long bought = BuyDiamondsAndLeaveShop();
        Assert.Equal((revive, "5"), (Screen.Top, revive.countText.Value));
        screen.Tap("ResurgencePanel/revive");
        Assert.Equal((bought - 30, false, 1), (Profile.DiamondValue, Hero.isDead, Time.Scale));
    }

    [Fact]
    public void A_first_run_is_stamped_a_new_best_wherever_it_ends() {
        Level.Level = 1;
        GameManager.instance.remainingNum = 0;
        var panel = Die<SettlementPanel>();
        Assert.Equal((true, false), (panel.newImage.Node.Active, panel.triumph.Active));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(7, true)]
    [InlineData(1, false)]
    public void A_new_endless_best_shows_its_rank_if_that_is_better_than_the_last(int lastRank, bool isShown) {
        GameLoginLogic.ShowLoginPanel(null);
        screen.Tap("LoginPanel/channel");
        screen.Until(static () => Screen.Top is null);
        Profile.PlayerLastRank.Value[Hero.playerRole] = lastRank;
        GameManager.instance.selectSchemaType = SchemaType.EndlessSchema;
        Level.StartGame(1);
        journey.Play(3);
        GameManager.instance.remainingNum = 0;
        var settlement = Die<SettlementPanel>();
        Assert.Equal((ScoresStatus.Loaded, isShown, 1), (Record.lastLoadEndlessScoresStatus, settlement.rankingShow.Active, Profile.PlayerLastRank.Value[Hero.playerRole]));
    }

    [Fact]
    public void A_guest_of_the_endless_mode_is_asked_about_his_revival_and_not_to_log_in() {
        GameManager.instance.selectSchemaType = SchemaType.EndlessSchema;
        Level.StartGame(1);
        Record.lastReportSuccessEndlessScore.Value = Level.Level - 1;
        var revive = Die<ResurgencePanel>();
        screen.Wait(1);
        Assert.Equal(revive, Screen.Top);
    }

    [Fact]
    public void A_broken_off_ad_resumes_the_countdown_and_a_watched_one_revives() {
        DesktopChannel.IsAcceptAdsPolicy = true;
        var revive = Die<ResurgencePanel>();
        revive.adBtn.Active = true;
        screen.Wait(1.5f);
        screen.Tap("ResurgencePanel/watch");
        screen.Wait(3);
        screen.Tap("ChannelAd/close");
        // A second click must not reach the panel before the ad's answer does.
        screen.TapAt(revive.resurBtn.Node.Position.AsVector2());
        Frames(13);
        Assert.True(Hero.isDead);
        Assert.Equal("3", revive.countText.Value);
        screen.Until(static () => AdManager.instance.isAdsLoad, frames: 100);
        screen.Tap("ResurgencePanel/watch");
        Encounters.Watch(screen);
        Assert.Equal((false, null), (Hero.isDead, Screen.Top));
    }

    [Theory]
    [InlineData("free", 2, false)]
    [InlineData("double", 2, true)]
    [InlineData("single", 1, false)]
    public void The_last_boss_leaves_a_chest_that_spills_once_and_the_gate_passes_the_chapter(string button, int times, bool costs) {
        if (button != "free") FirstTime.isUsedFirstDouble.Use();
        Profile.DiamondValue = 500;
        Level.Level = 49;
        Level.SwitchLevel(isFirst: false);
        // No level-up in between.
        Hero.levelEp = 9999;
        KillAll();
        screen.Wait(0.7f);
        Hero.Node.Position = PassChapterBox.instance!.Node.Position;
        var chest = screen.Until<CustomsRewardPanel>(5);
        var (coins, pieces, gold) = (Hero.currentCoin, Hero.equipItemList.Count, chest.coinNum);
        Assert.InRange(gold / (float)ChapterManager.Row(1)!.gold[0], 0.89f, 1.1f);
        screen.Tap("CustomsRewardPanel/" + button);
        Assert.Equal(500 - (costs ? chest.diamondNum : 0), Profile.DiamondValue);
        Assert.True(FirstTime.isUsedFirstDouble.IsUsed());

        // Before the gate has opened.
        Restart();
        Enter(goesOn: true);
        Assert.Equal((50, coins + times * gold, pieces + times, null), (Level.Level, Hero.currentCoin, Hero.equipItemList.Count, PassChapterBox.instance));
        journey.Play();
        Assert.True(ChapterManager.HasFinished(SchemaType.NormalSchema, 1));
        Assert.True(Journey.Settled!.passed.Node.Active);
        // Poison may not fell him when he leaves.
        Assert.Equal(0, Hero.TakeDamage(new(9999)));
    }

    [Fact]
    public void The_pause_lists_what_the_run_has_and_describes_it_while_play_stands_still() {
        SkillManager.instance.AddSkill(Skill_Type.HP_UP, isAdd: true, isSave: true);
        PropManager.instance.AddProp(Prop_Item.魔镜, isSave: true, isAdd: true);
        screen.Tap("MainGamePanel/pause");
        var pause = screen.Until<PausePanel>();
        screen.Wait(0.6f);
        Assert.Single(pause.skillLayoutGroup.GetAllBelow<Button>());
        screen.Tap(pause.propLayoutGroup.Children[0]);
        Assert.Equal("Magic Mirror", screen.Until<SkillPropDesPanel>().textName.Value);
        screen.TapAt(new(20, 20));
        screen.Wait(0.3f);
        bool shakes = SDKManager.ShakeDeviceActive;
        screen.Tap("PausePanel/shake");
        Assert.Equal((!shakes, 0), (SDKManager.ShakeDeviceActive, Time.Scale));
    }

    [Fact]
    public void Music_that_is_switched_off_while_it_still_fades_in_stays_off() {
        GameManager.instance.FadeMusicIn();
        screen.Tap("MainGamePanel/pause");
        screen.Tap("PausePanel/sound");
        screen.Wait(2.5f);
        Assert.Equal(0, MusicManager.backMusicSource!.Volume);
    }
}
