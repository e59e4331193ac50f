using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class HeroScreenTests : ProfileWorld {
    [Fact]
    public void A_hero_is_bought_and_chosen() {
        Open("HeroForSale");
        Assert.False(screen.IsShown("choose") || screen.IsShown("tabs/gear") || screen.IsShown("previous") || screen.IsShown("Img_lock"));
        Profile.AddDiamond(int.Parse(screen.Read("buy/price")));
        screen.Tap("RoleDetail/buy");
        screen.Tap("AlertPanel/yes");
        Assert.True(screen.IsShown("tabs/gear") && screen.IsShown("Img_lock") && !screen.IsShown("RoleDetail/next"));
        screen.Tap("RoleDetail/previous");
        Assert.Equal("Ali Baba", screen.Read("RoleDetail/name"));
        screen.Tap("RoleDetail/next");
        screen.Tap("choose");
        screen.Wait(1);
        Assert.Equal((PlayerRole.Bobby, 0L), (Profile.PlayerChooseRole.Value, Profile.DiamondValue));
        Assert.Equal("Bobby", screen.Read("chosen/name"));
        Assert.True(screen.CanTap("Chapters/start"));
    }

    [Fact]
    public void New_heroes_and_skills_are_marked_until_they_are_looked_at() {
        Open("HeroList");
        Assert.True(screen.IsShown("card2/news") && !screen.IsShown("card1/news"));
        Assert.False(screen.CanTap("card6/frame"));
        screen.Tap("card2/frame");
        screen.Tap("RoleDetail/back");
        screen.Wait(0.3f);
        Assert.False(screen.IsShown("card2/news"));

        Profile.AddRoleExp(PlayerRole.LittleRedRidingHood, Profile.GetRole(PlayerRole.LittleRedRidingHood).maxExp);
        for (int visit = 0; visit < 2; visit++) {
            screen.Tap("card1/frame");
            Assert.Equal(visit == 0, screen.IsShown("tabs/skills/news"));
            screen.Tap("tabs/skills");
            Assert.True(screen.IsShown("skill1/Img_Skill") && screen.IsShown("skill2/Img_lock") && !screen.IsShown("tabs/skills/news"));
            screen.Tap("RoleDetail/back");
            screen.Wait(0.3f);
        }
    }

    [Fact]
    public void Stepping_to_a_hero_with_a_new_skill_clears_the_mark_on_the_menu_tab() {
        Open("HeroList");
        foreach (var hero in Profile.GetAllUnlockRole()) Profile.SeeRole(hero);
        var second = Profile.GetAllUnlockRole().InDisplayOrder()[1];
        Profile.AddRoleExp(second, Profile.GetRole(second).maxExp);
        var mark = MainUI.instance!.bottomBtns[(int)MenuPage.Heroes].redPoint;
        screen.Tap("card1/frame");
        Assert.True(mark.Active);
        screen.Tap("RoleDetail/next");
        Assert.False(mark.Active);
    }

    [Fact]
    public void The_figures_on_the_screen_are_those_that_the_run_starts_with() {
        Open("HeroGrowth");
        var equipment = EquipManager.instance;
        for (int type = 1; type <= 6; type++) BoxGrant.Grant([new(BoxUnitType.Equip, 240 + type, 1)]);
        screen.Frames(1);
        Assert.True(screen.IsShown("tabs/gear/news"));
        int before = int.Parse(screen.Read("health/label"));
        screen.Tap("train");
        screen.Until(() => screen.Read("mastery/number") == "1");
        Assert.Equal((before + RoleDataInfo.Of(PlayerRole.LittleRedRidingHood)!.hpUp, "3/11"), (int.Parse(screen.Read("health/label")), screen.Read("medals")));
        screen.Tap("tabs/gear");
        Assert.True(screen.IsShown("tabs/growth/news") && screen.IsShown("wearBest/news"));
        screen.Tap("wearBest");
        Assert.False(screen.IsShown("wearBest/news"));
        Assert.Equal([3, 3, 3, 3, 3, 3], equipment.equipPartLevel.Value);
        string[] shown = [screen.Read("health/label"), screen.Read("attack/label"), screen.Read("defence/label")];

        screen.Tap("choose");
        screen.Tap("Chapters/start");
        screen.UntilScene("SampleScene");
        screen.Frames(3);
        var hero = GameManager.instance.player;
        Assert.Equal(shown, new[] { $"{hero.maxHp}", $"{hero.damageValueInfo.baseValue}", $"{hero.def}" });
    }

    [Fact]
    public void A_hero_on_trial_takes_the_top_card_without_being_owned() {
        Open("HeroList");
        var card = screen.Find("card4").Get<RoleInfoPanel>()!;
        card.ShowBtn();
        screen.Wait(0.3f);
        Assert.True(screen.IsShown("card4/buy") && !screen.IsShown("card4/try"));
        GameManager.instance.noSDK = true;
        card.TyroutRole();
        Assert.Equal(("Elsa", "On trial", 1), (screen.Read("chosen/name"), screen.Read("chosen/status"), Profile.TryoutNum.Value[PlayerRole.Elsa]));
        Assert.False(Profile.HaveRole(PlayerRole.Elsa) || screen.Find("chosen/frame").Get<Button>()!.Interactable);
    }

    [Fact]
    public void The_first_choice_starts_chapter_one_by_itself() {
        Relaunch();
        Ui.PushPanel(UIPanelType.ROLE_SELECT_PANEL);
        screen.UntilScene("SampleScene");
        Assert.Equal(PlayerRole.ALICE, GameManager.instance.player.playerRole);
    }

    [Fact]
    public void Growth_stops_without_medals_and_at_the_top() {
        Relaunch();
        var growth = RoleAttributeUpManager.instance;
        growth.AddRoleGrowUpLv(PlayerRole.Elsa, 99);
        int price = growth.RoleGropUpItemNum(100);
        Profile.AddUserItem(ItemType.勋章, price - 1);
        Assert.False(growth.Grow(PlayerRole.Elsa));
        Profile.AddUserItem(ItemType.勋章, 1);
        Assert.True(growth.Grow(PlayerRole.Elsa));
        Profile.AddUserItem(ItemType.勋章, price);
        Assert.False(growth.Grow(PlayerRole.Elsa));
        Assert.Equal((100, price), (growth.GetRoleGropUpLv(PlayerRole.Elsa), Profile.UserItemNum(ItemType.勋章)));
    }

    [Fact]
    public void Talents_are_learned_in_table_order_one_for_each_account_level() {
        Open("HeroGear");
        var talent = Profile.TalentCurLevel.Value;
        var next = StaticGroup<TalentDataInfo>.Infos[talent.curLevel + 1];
        Profile.AccountInfo.Value.accountLv = next.Id;
        Profile.AddCoin(next.cost - 1 - Profile.CoinValue);
        screen.Frames(1);
        Assert.False(screen.IsShown("talents/news"));
        Profile.AddCoin(1);
        screen.Frames(1);
        Assert.True(screen.IsShown("talents/news"));

        screen.Tap("RoleDetail/talents");
        int attack = HeroStats.Of(Profile.PlayerChooseRole.Value).Attack;
        screen.Tap("learn");
        Assert.Equal((0L, next.Id), (Profile.CoinValue, talent.curLevel));
        screen.Wait(1.5f);
        Assert.Equal($"Attack +{HeroStats.Of(Profile.PlayerChooseRole.Value).Attack - attack}", screen.Read("TipTxt"));
        screen.Wait(1);
        Assert.Equal((TalentType.ATK, "Level 3", $"{next.Id + 1}"), (next.type, screen.Read("Atk"), screen.Read("needed")));
        Assert.Same(screen.Find("Atk/Icon").Get<Image>()!.Picture, screen.Find("reel/result").Get<Image>()!.Picture);
        Assert.Equal(200 * 3 / 7f, Vector3.Distance(screen.Find("Atk/Value").Position, screen.Find("Center").Position), 0.5f);
        Assert.False(screen.IsShown("learn"));
        screen.Tap("Atk/Icon");
        int gain = (int)RoleDataInfo.Of(Profile.PlayerChooseRole.Value)!.TalentBonus(TalentType.ATK);
        Assert.Equal($"Attack +{gain}", screen.Read("SkillPropDesPanel/words"));
        screen.Tap("SkillPropDesPanel/mask");
        screen.Tap("ASPD/Icon");
        Assert.Equal("Attack speed +1.2%", screen.Read("SkillPropDesPanel/words"));
        screen.Tap("SkillPropDesPanel/mask");
        screen.Tap("TalentPage/close");
        Assert.False(screen.IsShown("talents/news"));
    }

    [Fact]
    public void A_rise_is_celebrated_once_with_all_its_skills() {
        Relaunch();
        Profile.AddRoleExp(PlayerRole.ALIBABA, 1200);
        MainUI.instance!.CheckPopPanel();
        var panel = screen.Until<RoleLevelUp>();
        Assert.Equal([(Skill_Type)2014, (Skill_Type)2021, (Skill_Type)2019], panel.skillList);
        screen.Wait(1);
        screen.Tap("RoleLevelUp/ok");
        screen.Wait(1);
        Assert.IsNotType<RoleLevelUp>(Screen.Top);
    }

    [Fact]
    public void Every_skill_that_starts_locked_is_earned_by_some_level() {
        Relaunch();
        var unlocks = SingleDynamicGroup<DynamicHaveSkill>.Instance.Infos;
        Assert.Contains(unlocks.Values, skill => skill.isOpen == 0);
        Profile.AddAcountExp(1_000_000);
        foreach (var hero in Enum.GetValues<PlayerRole>()) Profile.AddRoleExp(hero, 1_000_000);
        Assert.Empty(unlocks.Values.Where(skill => skill.isOpen == 0).Select(skill => skill.Id));
    }
}
