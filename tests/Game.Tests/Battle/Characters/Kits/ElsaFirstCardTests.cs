using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ElsaFirstCardTests : ScreenWorld {
    [Fact]
    public void Her_run_begins_with_the_choice_of_a_card() {
        Enter(Stage.Menu);
        UserDataManager.instance.UnlockRole(PlayerRole.Elsa);
        UserDataManager.instance.SelectRole(PlayerRole.Elsa);
        screen.StartRun();
        screen.Until<ElsaFirstSkillPanel>();
        screen.Wait(0.5f);
        screen.Tap("ElsaFirstSkillPanel/slot[2]/card");
        screen.Wait(0.5f);
        Assert.Equal([FSMCardsStatus.Poison], GameManager.instance.player.Get<ElsaKit>()!.cardController!.selectCardsList);
        Assert.False(Screen.Top is ElsaFirstSkillPanel || Time.Scale == 0);
    }
}
