namespace Lanternwood.Game.Tests;

public sealed class ProfileTests : ProfileWorld {
    [Fact]
    public void An_old_save_is_migrated_once() {
        DataCoder.SaveValue("Items", new Dictionary<ItemType, int> { [ItemType.武器强化劵] = 5, [ItemType.复活卷轴] = 1 });
        DataCoder.SaveValue("ItemsNew", new Dictionary<ItemType, int> { [ItemType.武器强化劵] = 7 });
        DataCoder.SaveValue("ReviveScroll", 3L);
        DataCoder.SaveValue("SelectPlayer", true);
        for (int start = 0; start < 2; start++) {
            Relaunch();
            Assert.Equal((7, 4), (Profile.UserItemNum(ItemType.武器强化劵), Profile.UserItemNum(ItemType.复活卷轴)));
            Assert.False(DataCoder.HasKey("Items"));
            Assert.Equal([PlayerRole.ALICE], Profile.GetAllUnlockRole());
            Assert.False(UserDataManager.IsNewBranch);
        }
    }

    [Fact]
    public void Overdrafts_are_refused_and_everything_else_survives_a_restart() {
        Relaunch();
        Assert.True(Profile.isNewPlayer && UserDataManager.IsNewBranch && Profile.HaveRole(PlayerRole.LittleRedRidingHood));
        var heard = Listen("ChangeCoin", "EquipScrollCoutChange", "GetEndlessTicket", "UserItemsChange");
        Assert.True(Profile.AddCoin(5_000_000_000) && Profile.AddDiamond(40));
        Assert.False(Profile.AddCoin(-5_000_000_001));
        Assert.False(screen.IsShown("TipTxt"));
        Assert.False(Profile.AddDiamond(-41));
        Assert.True(screen.IsShown("TipTxt"));
        Profile.AddUserItem(ItemType.项链强化劵, 1);
        Profile.AddUserItem(ItemType.无尽门票, 2);
        ExpectErrors("消耗项链强化劵失败，数量不足");
        Profile.CostUserItem(ItemType.项链强化劵, 2);
        Assert.Equal(["ChangeCoin 5000000000", "EquipScrollCoutChange", "UserItemsChange", "GetEndlessTicket", "UserItemsChange", "UserItemsChange"], heard);
        Profile.AddOwnProp(PlayerRole.Elsa.ExclusiveProp());
        Profile.AddOwnProp(PlayerRole.Elsa.ExclusiveProp());
        Profile.AddCompoundNumber(3);
        Profile.AddRoleGameNum(PlayerRole.Elsa);
        Profile.AddRoleExp(PlayerRole.Elsa, 100);
        Profile.GetNextTalent();
        RoleAttributeUpManager.instance.AddRoleGrowUpLv(PlayerRole.Bobby, 2);

        Relaunch();
        Assert.False(Profile.isNewPlayer);
        Assert.Equal((5_000_000_000, 40L, -1), (Profile.CoinValue, Profile.DiamondValue, Profile.UserItemNum(ItemType.项链强化劵)));
        Assert.Equal([(Prop_Item)1004], Profile.OwnProp.Value);
        Assert.Equal((1, 1, 1), (Profile.CompoundNumber.Value[3], Profile.GameNumber.Value, Profile.RoleGameNumber.Value[PlayerRole.Elsa]));
        Assert.Equal((2, 2), (Profile.GetRole(PlayerRole.Elsa).roleLv, Profile.GetRole(PlayerRole.Elsa).lastRoleLv));
        Assert.Equal(StaticGroup<TalentDataInfo>.Infos[1].numbers, Profile.TalentCurLevel.Value.m_curLevelNum.Values.Sum());
        Assert.Equal(2 * RoleDataInfo.Of(PlayerRole.Bobby)!.hpUp, RoleAttributeUpManager.instance.GetRoleUpAttributeNum(PlayerRole.Bobby)[RoleUpAttribute.生命]);
    }

    [Fact]
    public void The_account_grows_level_by_level_up_to_the_top() {
        Relaunch();
        foreach (var row in StaticGroup<UserDataInfo>.Infos.Values) row.account = 100;
        var account = Profile.AccountInfo.Value;
        account.maxExp = 100;
        var heard = Listen("AcountUp");
        Profile.AddAcountExp(250);
        Assert.Equal((3, 50, 2), (account.accountLv, account.curExp, Profile.GetAdventureRewrdCount()));
        Assert.Equal(["AcountUp 2", "AcountUp 3"], heard);
        Assert.Equal(2, Profile.GetCurAdventureReward()!.Id);
        Profile.AddAcountExp(50);
        Assert.Equal((4, 0), (account.accountLv, account.curExp));
        Profile.AddAcountExp(9999);
        Assert.Equal((25, 0, 24), (account.accountLv, account.curExp, Profile.GetAllAdventureReward().Count));
    }

    [Fact]
    public void A_run_pays_by_rooms_mode_and_best_chapter() {
        Relaunch();
        Profile.BestScore.Value.maxChapter = 5;
        (SchemaType Mode, int Chapter, int Room, int Exp)[] runs = [
            (SchemaType.NormalSchema, 5, 30, 100), (SchemaType.NormalSchema, 5, 31, 101), (SchemaType.HellSchema, 1, 30, 40),
            (SchemaType.HeroSchema, 6, 30, 120), (SchemaType.EndlessSchema, 1, 200, 200),
        ];
        foreach (var run in runs) {
            LevelManager.instance.curSchemaType = run.Mode;
            Assert.Equal(run.Exp, Profile.CalculateExp(run.Chapter, run.Room));
        }
        Profile.SetCurChallengeType(true);
        Assert.Equal(0, Profile.CalculateExp(5, 30));
    }

    [Fact]
    public void Only_a_better_score_is_recorded_and_a_full_one_passes_the_chapter() {
        Relaunch();
        Assert.Equal([true, false, true, false], new[] { (2, 20), (2, 20), (2, 21), (1, 50) }.Select(s => Profile.BestScoreRecord(s.Item1, s.Item2, SchemaType.NormalSchema)).ToArray());
        Assert.True(Profile.BestScoreRecord(1, 50, SchemaType.HellSchema));
        Assert.Equal((21, 50), (Profile.GetBestScore().maxLv, Profile.BestHellScore.Value.maxLv));
        Assert.True(ChapterManager.HasFinished(SchemaType.HellSchema, 1));
        Assert.True(Profile.RecordEndlessScore(PlayerRole.Elsa, 12) && Profile.RecordEndlessScore(PlayerRole.ALICE, 12));
        Assert.False(Profile.RecordEndlessScore(PlayerRole.Elsa, 12));
        Assert.Equal((PlayerRole.ALICE, 12), Profile.GetBestEndlessScore());
    }

    [Fact]
    public void A_trial_falls_back_to_the_last_owned_hero() {
        Relaunch();
        var heard = Listen("ChooseRoleChange");
        Profile.SelectRole(PlayerRole.Elsa);
        Profile.SelectRole(PlayerRole.Bobby);
        Profile.TryoutFinish();
        Profile.TryoutFinish();
        Assert.Equal((PlayerRole.ALIBABA, 3), (Profile.PlayerChooseRole.Value, heard.Count));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void A_hero_costs_exactly_the_price(int spare, bool buys) {
        Relaunch();
        int price = RoleDataInfo.Of(PlayerRole.Elsa)!.cost1[1];
        Profile.AddDiamond(price + spare);
        var heard = Listen("UnlockRole", "RoleRedPoint", "RefrshShopPanel");
        Profile.CommonBuyRole(PlayerRole.Elsa, () => heard.Add("done"));
        screen.Tap("AlertPanel/yes");
        Assert.Equal(buys ? ["UnlockRole Elsa", "RoleRedPoint 1", "RoleRedPoint 0", "RefrshShopPanel", "done"] : [], heard);
        Assert.Equal((buys, buys ? 0 : price - 1), (Profile.HaveRole(PlayerRole.Elsa), Profile.DiamondValue));
    }
}
