using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class GuideTests : RunWorld {
    [Theory]
    [InlineData(PlayerRole.ALICE)]
    [InlineData(PlayerRole.ALIBABA)]
    [InlineData(PlayerRole.LittleRedRidingHood)]
    [InlineData(PlayerRole.Elsa)]
    [InlineData(PlayerRole.Bobby)]
    public void A_heros_first_run_leads_through_his_lessons_into_a_real_one(PlayerRole hero) {
        var profile = UserDataManager.instance;
        profile.UnlockRole(hero);
        profile.SelectRole(hero);
        DynamicRoleState.Of(hero)!.isFirstPlay = true;
        Enter();
        foreach (var (index, id) in profile.GuideRoleMap[hero].Index()) {
            Assert.False(journey.Play(index).IsStuck);
            Assert.Equal((id, true, 0, 0), (Level.curLevelID, LevelFloor.instance.isGuide, Hero.Ep, Level.eventGOList.Count));
            Assert.All(LevelFloor.instance.Node.Find("新手引导")!.GetAllBelow<Text>(), static lesson => Assert.NotEmpty(lesson.Value));
            Frames(2);
            Assert.All(EnemyManager.instance.enemyList, static target => Assert.Equal(0, target.FSMAI.actionRage));
        }
        screen.Until(() => {
            journey.Player.Play();
            return Level.Level == 0;
        }, frames: 4000);
        Assert.Equal((false, false), (LevelFloor.instance.isGuide, DynamicRoleState.Of(hero)!.isFirstPlay));
    }

    [Fact]
    public void A_game_closed_between_the_lessons_and_the_paid_run_goes_on_there() {
        var hero = DynamicRoleState.Of(UserDataManager.instance.PlayerChooseRole.Value)!;
        hero.isFirstPlay = true;
        hero.Save();
        Enter();
        foreach (var (index, _) in UserDataManager.instance.GuideRoleMap[(PlayerRole)hero.Id].Index()) Assert.False(journey.Play(index).IsStuck);
        screen.Until(() => {
            journey.Player.Play();
            return Screen.Top is InterludePanel;
        }, frames: 4000);
        Restart();
        Assert.True(Record.GetGameStatus());
        Enter(goesOn: true);
        screen.Until(() => {
            journey.Player.Play();
            return Level.Level == 0 && !LevelFloor.instance.isGuide;
        }, frames: 4000);
    }

    [Fact]
    public void Alice_leaps_the_river_when_she_does_as_the_floor_says() {
        UserDataManager.instance.UnlockRole(PlayerRole.ALICE);
        UserDataManager.instance.SelectRole(PlayerRole.ALICE);
        DynamicRoleState.Of(PlayerRole.ALICE)!.isFirstPlay = true;
        Enter();
        Level.Level = 1;
        Level.SwitchLevel(isFirst: false);
        Input.Tell(Key.Up, down: true);
        screen.Wait(3);
        Input.Tell(Key.Up, down: false);
        screen.Until(static () => EnemyManager.instance.enemyList.Exists(static target => target.currentHp < target.maxHp), frames: 100);
    }
}
