using Lanternwood.Bot;
using static Lanternwood.Game.TaskAchieveState;
using static Lanternwood.Game.TaskAndAchiveManager;

namespace Lanternwood.Game.Tests;

public sealed class TaskTests : LiveOpsWorld {
    private const string Monsters = """ "10900": {"id": 10900, "desText": "task_monsters", "active": 95, "note": "-", "rewards": "3|0|70;4|0|7", "weightInfo": 1, "target": 2} """;

    /// <summary>The achievements without a target whose condition is met.</summary>
    private static int[] Met => [.. StaticGroup<Achievement>.Infos.Keys.Where(static id => GetAchiementResult(id) == 1)];

    private static void Kill(int count) {
        for (int i = 0; i < count; i++) {
            AddKillMonsterCount();
            AddTotalKillMonster();
        }
    }

    [Fact]
    public void Every_row_has_texts_rewards_and_a_chain_without_gaps() {
        var tasks = StaticGroup<OneDayTask>.Infos.Values;
        var steps = StaticGroup<Achievement>.Infos.Values;
        var items = StaticGroup<CloudItemData>.Infos.Values;
        Assert.All(tasks.Select(static row => row.desText).Concat(steps.SelectMany(static row => new[] { row.desText, row.titleText }))
            .Concat(items.SelectMany(static row => $"{row.nameText}|{row.desText}".Split('|'))), static id => Assert.True(StaticText.HasText(id), id));
        Assert.All(tasks.SelectMany(static row => row.rewards).Concat(steps.SelectMany(static row => row.rewards)).Select(static reward => reward.ToUnit())
            .Concat(items.Select(static row => new ActivityItemData("", "", $"{row.Id}", 1).Info!.ToUnit())),
            static unit => Assert.True(RewardIds.CanBeGranted(unit) && RewardLook.Of(unit).Icon is not null, $"{unit}"));
        Assert.All(steps.GroupBy(static row => row.group.group), static chain => Assert.Equal(Enumerable.Range(1, chain.Count()), chain.Select(static row => row.group.index)));
    }

    [Fact]
    public void A_draw_has_five_tasks_and_none_that_is_held_back() {
        AdsManager.RemoveAds(includeVideo: true);
        Profile.AccountInfo.Value.accountLv = UserDataManager.MaxAccountLv;
        var draws = Enumerable.Range(0, 200).Select(static _ => GetOneTaskDatas()).ToList();
        Assert.All(draws, static draw => Assert.Equal(5, draw.Count));
        Assert.DoesNotContain(draws.SelectMany(static draw => draw.Keys), static id => id is 10001 or 10002 or 10200 or 10403 or >= 20001 and <= 20003 or 30002 or 40000 or 40001 or >= 50500 and <= 50504 or 50900 or 51000);
    }

    [Fact]
    public void Any_five_tasks_fill_the_bar_up_to_its_last_box() {
        var points = StaticGroup<OneDayTask>.Infos.Values.Where(static row => row.weightInfo > 0).Select(static row => row.active);
        Assert.True(points.Order().Take(5).Sum() >= 120);
    }

    [Fact]
    public void A_task_counts_from_its_draw_and_pays_once_and_a_bad_row_is_left_out() {
        ExpectErrors("row 10901: no reward");
        ReloadTable<OneDayTask>($$$"""{{{{Monsters}}}, "10901": {"id": 10901, "desText": "task_monsters", "rewards": "-", "weightInfo": 9, "target": 1}}""", Folder("tables"));
        Kill(5);
        screen.Tap("Chapters/tasks");
        Assert.Equal(("0/2", false), (screen.Read("task1/progress"), screen.IsShown("task2")));
        screen.Tap("TaskAndAchievePanel/close");
        Kill(3);
        Assert.True(IsShowRed());
        screen.Tap("Chapters/tasks");
        Assert.Equal("2/2", screen.Read("task1/progress"));

        PressTwice("task1/claim");
        Assert.Equal(["3|0|70", "4|0|7"], TakeBox());
        screen.Wait(0.5f);
        Assert.Equal((70, 7), Purse);
        Assert.Equal([已完成, 已完成, 已完成, 未完成], activeRewardStates.Value);

        Enter(Stage.Menu);
        Assert.Equal((已领取, 2), (oneDayTaskStates.Value[10900].taskState, oneDayTaskStates.Value[10900].dayTask.target));
    }

    [Fact]
    public void The_days_tasks_are_drawn_when_the_player_looks_at_them() {
        ReloadTable<OneDayTask>($"{{{Monsters}}}", Folder("tables"));
        screen.Wait(6);
        Assert.Empty(oneDayTaskID.Value);
        screen.Tap("Chapters/tasks");
        screen.Tap("TaskAndAchievePanel/close");
        Kill(2);
        Assert.True(IsShowRed());
        TestClock.Advance(TimeSpan.FromHours(12));
        Kill(1);
        IsShowRed();
        Assert.Equal(已完成, oneDayTaskStates.Value[10900].taskState);
        screen.Tap("Chapters/tasks");
        Assert.Equal("0/2", screen.Read("task1/progress"));
    }

    [Fact]
    public void A_day_of_the_promotion_can_ask_for_one() {
        Gear.Give(41);
        VekServerArgs.LastSaveKeyValues["PromotionActivities"] = "2030-03-01 00:00|2030-03-08 00:00";
        ReloadTable<OneDayTask>("""{"30002": {"id": 30002, "desText": "task_promote", "note": "当升阶活动未开启", "rewards": "4|0|50", "weightInfo": 10, "target": 1}}""", Folder("tables"));
        screen.Wait(3);
        screen.Tap("Chapters/tasks");
        Assert.Equal([30002], oneDayTaskID.Value);
    }

    [Fact]
    public void A_legendary_piece_brings_tasks_for_other_modes_once_they_can_be_done() {
        int[] tasks = [10001, 10200, 10403, 10503, 10603, 20001, 20002, 20003];
        Hub.levelUpActivityBtn.Active = true;
        Assert.DoesNotContain(tasks, OneTaskCanShow);
        foreach (var hero in Enum.GetValues<PlayerRole>()) Profile.UnlockRole(hero);
        EnterHub(ChapterManager.EndlessChapter, Endless);
        Assert.DoesNotContain(tasks, OneTaskCanShow);
        Hub.levelUpActivityBtn.Active = true;
        Assert.Equal(tasks, tasks.Where(OneTaskCanShow));

        screen.Tap("Chapters/start");
        screen.UntilScene("SampleScene");
        Assert.Equal([10200, 10603], tasks.Where(static id => GetTaskCurProp(id) == 1));
    }

    [Theory]
    [InlineData(Heroic, Hero, 10001)]
    [InlineData(Endless, PlayerRole.ALICE, 10503)]
    [InlineData(Endless, PlayerRole.LittleRedRidingHood, 10403)]
    public void A_run_counts_for_the_task_of_its_mode_and_hero(SchemaType mode, PlayerRole hero, int task) {
        Players.Choose(hero);
        EnterHub(ChapterManager.EndlessChapter, mode);
        screen.Tap("Chapters/start");
        screen.UntilScene("SampleScene");
        Assert.Equal(1, GetTaskCurProp(task));
    }

    [Fact]
    public void A_new_players_guided_run_counts_for_no_task() {
        MainUI.StartFirstRun();
        screen.UntilScene("SampleScene");
        Assert.Equal(0, PlayNormalModeTimes);
    }

    [Fact]
    public void A_claim_just_after_midnight_still_pays() {
        ReloadTable<OneDayTask>($"{{{Monsters}}}", Folder("tables"));
        RefreshOneTaskStates(All, 未完成);
        Kill(2);
        screen.Tap("Chapters/tasks");
        TestClock.Advance(TimeSpan.FromHours(12));
        PressTwice("task1/claim");
        TakeBox();
        Assert.Equal((70, 7), Purse);
        Assert.Equal(未完成, oneDayTaskStates.Value[10900].taskState);
    }

    [Fact]
    public void A_wrong_reward_of_a_points_box_costs_only_itself() {
        ExpectErrors("many", "table_activeRewards.json: row 1", "names nothing that can be granted");
        ReloadTable<ActiveRewards>("""{"1": {"id": 1, "rewards": "3|0|many"}, "2": {"id": 2, "rewards": "2|99|1;4|0|-5;3|0|70"}}""", Folder("tables"));
        Profile.AddDiamond(5);
        todayActive.Add(60);
        screen.Tap("Chapters/tasks");
        screen.Wait(0.5f);
        screen.Tap("box2/open");
        Assert.Equal(["3|0|70"], TakeBox());
        Assert.Equal((70, 5), Purse);
    }

    [Fact]
    public void Three_refreshes_a_day_cost_an_ad_and_then_10_and_20_diamonds() {
        Profile.AddDiamond(39);
        screen.Tap("Chapters/tasks");
        var first = oneDayTaskID.Value;
        AdManager.instance.用来检查广告是否加载的广告组 = null;
        PressTwice("refresh");
        // At once, also for a player who closes the game now.
        Assert.NotEqual(first, oneDayTaskID.Value);
        screen.Wait(1.2f);
        Assert.Equal((29, "2/3"), (Profile.DiamondValue, screen.Read("refreshesLeft")));
        Assert.Equal((19, "1/3"), Refresh());
        Assert.Equal((19, "1/3"), Refresh());
        Profile.AddDiamond(1);
        Assert.Equal((0, "0/3"), Refresh());
        Assert.False(screen.CanTap("refresh"));

        (long, string) Refresh() {
            PressTwice("refresh");
            PressTwice("AlertPanel/yes");
            screen.Wait(1.2f);
            return (Profile.DiamondValue, screen.Read("refreshesLeft"));
        }
    }

    [Fact]
    public void New_tasks_come_into_view_even_if_the_game_hangs_meanwhile() {
        AdsManager.RemoveAds(includeVideo: true);
        screen.Tap("Chapters/tasks");
        screen.Tap("refresh");
        Loop.Frame(2);
        screen.Wait(1);
        Assert.All(TaskAndAchivePanel.instance!.taskAndAchieves, static row => Assert.Equal(0, row.Node.LocalPosition.X));
    }

    [Fact]
    public void Finished_tasks_are_not_thrown_away_without_a_question() {
        AdsManager.RemoveAds(includeVideo: true);
        screen.Tap("Chapters/tasks");
        var tasks = oneDayTaskID.Value;
        var first = oneDayTaskStates.Value[tasks[0]];
        first.startVal -= first.dayTask.target;
        IsShowRed();
        screen.Tap("refresh");
        screen.Tap("AlertPanel/no");
        screen.Wait(1.2f);
        Assert.Equal((tasks, 已完成), (oneDayTaskID.Value, first.taskState));
        screen.Tap("refresh");
        screen.Tap("AlertPanel/yes");
        Assert.NotEqual(tasks, oneDayTaskID.Value);
    }

    [Fact]
    public void Each_hero_has_achievements_of_his_own() {
        PlayerRole[] heroes = [PlayerRole.LittleRedRidingHood, PlayerRole.ALICE, PlayerRole.ALIBABA, PlayerRole.Elsa, PlayerRole.Bobby];
        foreach (var (i, hero) in heroes.Index()) {
            Profile.GetRole(hero).roleLv = 5;
            Profile.AddOwnProp(hero.ExclusiveProp());
            RoleAttributeUpManager.instance.AddRoleGrowUpLv(hero, 2 + i);
            Assert.Equal((1, 1, 2 + i), (GetAchiementResult(10200 + i), GetAchiementResult(10300 + i), GetAchievementProp(10400 + 100 * i)));
            Assert.Equal(2 * (i + 1), Met.Length);
        }
    }

    [Theory]
    [InlineData(411, new[] { 30000, 30004 })]
    [InlineData(421, new[] { 30001, 30005 })]
    [InlineData(331, new[] { 30002 })]
    [InlineData(441, new[] { 30003, 30007 })]
    public void Six_worn_pieces_of_one_quality_are_an_achievement(int firstPiece, int[] achievements) {
        for (int i = 0; i < 6; i++) Gear.Give(firstPiece + i, worn: true);
        EquipManager.instance.RecordWornSlots();
        Assert.Equal(achievements, Met);
    }

    [Fact]
    public void A_chain_moves_on_only_by_a_claim_and_ends_after_its_last_step() {
        foreach (var hero in Enum.GetValues<PlayerRole>()) Profile.UnlockRole(hero);
        screen.Tap("Chapters/tasks");
        screen.Tap("achievementsPage");
        for (int id = 10100; id <= 10103; id++) {
            long before = Profile.DiamondValue;
            Assert.False(screen.IsShown($"achievement{id + 1}"));
            PressTwice($"achievement{id}/claim");
            TakeBox();
            Assert.Equal(StaticGroup<Achievement>.Infos[id].rewards[0].count, Profile.DiamondValue - before);
        }
        Enter(Stage.Menu);
        IsShowRed();
        Assert.DoesNotContain(activeAchieveDatas.Value.Keys, static id => id / 100 == 101);
        Assert.Equal(已完成, activeAchieveDatas.Value[40200].state);
        Profile.GetRole(PlayerRole.ALICE).roleLv = 6;
        IsShowRed();
        Assert.Equal((未完成, 已完成), (activeAchieveDatas.Value[10200].state, activeAchieveDatas.Value[10201].state));
    }
}
