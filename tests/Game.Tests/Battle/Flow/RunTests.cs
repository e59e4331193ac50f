using System.Diagnostics;
using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>Runs from their first room to their last, and those that were cut short.</summary>
public sealed class RunTests : RunWorld {
    /// <summary>A game of its own process that plays until it is killed.</summary>
    internal static int PlayForEver(string folder) {
        if (!TestGame.Start(folder, 7)) return 1;
        var journey = new Journey();
        for (; ; journey.Again()) {
            journey.Play(4);
            Console.WriteLine("far enough");
            journey.Play();
        }
    }

    [Fact]
    public void A_chapter_has_51_rooms_none_twice_and_five_different_bosses() {
        var bosses = new HashSet<int>();
        journey.Play(0);
        // The last rooms fell a hero without equipment with one blow.
        Hero.baseMaxHp *= 10;
        Hero.damageValueInfo.baseValue *= 3;
        Hero.UpdateAllStats();
        for (int room = 1; room <= 50; room++) {
            journey.Play(room);
            Assert.Equal((room, room + 1, room % 10 == 0 && room > 0), (Level.Level, Level.usedLevelID.Distinct().Count(), Level.curLevelData!.type == LevelType.Boss));
            if (room % 10 == 0) bosses.Add(Level.bossModeID[^1]);
            Assert.InRange(Level.curDifficulty, 1, room <= 10 ? 1 : room <= 20 ? 2 : 3);
            if (Level.curLevelData.type == LevelType.Normal) Assert.InRange(Level.coinNum, 35 - 5 * Math.Min(6, room / 10), 45 - 5 * Math.Min(6, room / 10));
        }
        Assert.Equal(5, bosses.Count);
        Assert.Equal(50, journey.Play().Rooms);
        Assert.NotNull(Journey.Settled);
        Assert.False(Record.GetGameStatus());
        Assert.Equal((1, 50), (UserDataManager.instance.BestScore.Value.maxChapter, UserDataManager.instance.BestScore.Value.maxLv));
        journey.Again();
        Enter();
        Assert.Equal((0, 1, 0), (Level.Level, Hero.currentLevel, Hero.currentCoin));
    }

    [Fact]
    public void What_circles_the_hero_draws_no_line_through_the_next_room() {
        journey.Play(1);
        SkillManager.instance.AddSkill(Skill_Type.FIRE_BALL, isAdd: true, isSave: true);
        journey.Play(2);
        Frames(2);
        var trails = Hero.Node.GetAllBelow<Trail>();
        Assert.Equal(2, trails.Count);
        Assert.All(trails, static trail => Assert.InRange(Vector3.Distance(trail[0], trail.Node.Position), 0, 3));
    }

    [Fact]
    public void What_circles_the_hero_draws_no_line_when_it_makes_room_for_one_more() {
        journey.Play(1);
        foreach (var ball in (Skill_Type[])[Skill_Type.FIRE_BALL, Skill_Type.ICE_BALL, Skill_Type.POISON_BALL]) {
            Frames(20);
            SkillManager.instance.AddSkill(ball, isAdd: true, isSave: true);
        }
        Frames(1);
        foreach (var trail in Hero.Node.GetAllBelow<Trail>()) {
            for (int i = 1; i < trail.Count; i++) Assert.InRange(Vector3.Distance(trail[i - 1], trail[i]), 0, 1);
        }
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 3)]
    public void A_run_goes_on_in_the_room_cleared_last(bool isCleared, int room) {
        journey.Play(3);
        if (isCleared) {
            KillAll();
            Frames(30);
        }
        Hero.currentHp = 120;
        Record.CurrentHp.Value = 120;
        var before = (Hero.currentLevel, (int)Hero.currentEp, Hero.currentCoin, Hero.killNum);
        Restart();
        Enter(goesOn: true);
        Assert.Equal((room, room + 1, 120), (Level.Level, Level.usedLevelID.Count, Hero.currentHp));
        Assert.Equal(before, (Hero.currentLevel, (int)Hero.currentEp, Hero.currentCoin, Hero.killNum));
        Assert.Empty(EnemyManager.instance.enemyList);
        Assert.Equal((1, (LevelFloor.instance.rowCount - 2) * 2.34f), (Level.levelPass, Hero.Node.Position.Z));
        journey.Play(room + 1);
        Assert.NotEmpty(EnemyManager.instance.enemyList);
    }

    [Fact]
    public void A_continued_run_offers_the_skill_that_was_not_chosen() {
        Enter();
        Hero.PlayerEpUp(Hero.levelEp, 1);
        screen.Until<ChooseSkillPanel>();
        // A damaged number must not ask for thousands of skills.
        Record.LastLevel.Value = -5000;
        Restart();
        Enter(goesOn: true);
        screen.Until<ChooseSkillPanel>();
        journey.Play(1);
        Assert.Equal((2, 2, 2), (Hero.currentLevel, Hero.lastLevel, Record.LastLevel.Value));
        Record.CurrentLv.Value = Record.OwedProps.Value = 5000;
        Restart();
        Enter(goesOn: true);
        Assert.Equal((200, 200), (Hero.currentLevel - Hero.lastLevel, Record.OwedProps.Value));
    }

    [Fact]
    public void Elsas_first_card_and_the_extra_skill_are_offered_until_they_are_chosen() {
        screen.UntilScene("MainScene");
        screen.SkipPopUps();
        UserDataManager.instance.UnlockRole(PlayerRole.Elsa);
        UserDataManager.instance.SelectRole(PlayerRole.Elsa);
        UserDataManager.instance.OpenExtrSkillFunc();
        screen.StartRun();
        screen.Until<ElsaFirstSkillPanel>();
        Restart();
        Enter(goesOn: true);
        screen.Until<ElsaFirstSkillPanel>();
        journey.Chooser.Answer(screen);
        screen.Until<ChooseSkillPanel>();
        Restart();
        Enter(goesOn: true);
        screen.Until<ChooseSkillPanel>();
        journey.Play(1);
        Assert.Equal((1, 2), (Hero.lastLevel, SkillManager.instance.skill_TypesList.Count));
    }

    [Fact]
    public void A_continued_run_steals_life_by_the_health_that_was_left() {
        Enter();
        SkillManager.instance.AddSkill(Skill_Type.SUCK_BLOOD, isAdd: true, isSave: true);
        Hero.currentHp = Hero.maxHp / 3;
        Hero.ReplyHp(1, isAttackHp: false);
        float before = Hero.suckBlood;
        Restart();
        Enter(goesOn: true);
        Assert.Equal(before, Hero.suckBlood);
    }

    [Fact]
    public void Who_gives_up_is_not_asked_to_go_on() {
        journey.Play(3);
        screen.Tap("MainGamePanel/pause");
        screen.Tap("PausePanel/home");
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.UntilScene("MainScene");
        Assert.False(Record.GetGameStatus());
        Assert.Null(Screen.Top);
        Enter();
        Assert.Equal((0, 1, 0), (Level.Level, Hero.currentLevel, Hero.currentCoin));
        Assert.Equal(1f, Time.Scale);
    }

    [Fact]
    public void Who_does_not_go_on_begins_anew() {
        journey.Play(3);
        Hud.UpateCoinNum(500);
        Restart();
        screen.SkipPopUps();
        screen.Tap("AlertPanel/no");
        Assert.Equal(0, Record.BattleCoin.Value);
        // Earlier versions kept what an event had taken.
        Record.EventMaxHp.Value = -300;
        Enter();
        Assert.Equal((0, 1, 0, 800), (Level.Level, Hero.currentLevel, Hero.currentCoin, Hero.currentHp));
        Assert.False(Record.isContinueGame);
    }

    [Theory]
    [InlineData("Level", -70, 0)]
    [InlineData("Level", 99, 0)]
    [InlineData("Chapter", 99, 0)]
    [InlineData("SchemaType", 7, 0)]
    [InlineData("PlayGameTime", "{", 1)]
    [InlineData("UsedLevelID", "{\"target\":[7,", 1)]
    public void A_saved_run_that_makes_no_sense_is_named_and_gives_way_to_a_new_one(string key, object value, int room) {
        journey.Play(2);
        if (value is int number) DataCoder.SaveValue(key, number);
        else DataCoder.SaveValue(key, (string)value);
        Record.CurrentLv.Value = 7;
        Record.EventMaxHp.Value = -300;
        Restart();
        Enter(goesOn: true);
        Frames(3);
        if (room == 0) Assert.Equal(800, Hero.maxHp);
        Assert.Equal((room, room == 0 ? 1 : 7, 1, SchemaType.NormalSchema), (Level.Level, Hero.currentLevel, Level.chapter, Level.curSchemaType));
        Assert.Contains("saved", Assert.Single(journey.Errors));
        journey.Forgive();
        journey.Play(room + 2);
    }

    [Fact]
    public void A_kill_at_any_moment_loses_no_run() {
        int open = 0;
        for (int kill = 0; kill < 4; kill++) {
            Restart(() => PlayAndKill(kill * 35));
            // Between two runs there is nothing to go on with.
            bool isOpen = Record.GetGameStatus();
            int level = Record.Level.Value - (Record.LevelPass.Value == 1 ? 0 : 1);
            var saved = (Math.Max(Record.CurrentHp.Value, 1), Record.CurrentLv.Value, Record.BattleCoin.Value);
            Enter(goesOn: true);
            if (!isOpen) continue;
            open++;
            // A contract may have lowered the most that he can have.
            saved.Item1 = Math.Min(saved.Item1, Hero.maxHp);
            Assert.Equal((Math.Max(level, 0), saved), (Level.Level, (Hero.currentHp, Hero.currentLevel, Hero.currentCoin)));
            Assert.Equal(Level.Level + 2, journey.Play(Level.Level + 2).Rooms);
        }
        Assert.NotEqual(0, open);
    }

    private void PlayAndKill(int milliseconds) {
        var start = new ProcessStartInfo("dotnet", [typeof(RunTests).Assembly.Location, "play-for-ever", Data]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var game = Process.Start(start)!;
        Assert.Equal("far enough", game.StandardOutput.ReadLine());
        Thread.Sleep(milliseconds);
        game.Kill();
        game.WaitForExit();
    }
}
