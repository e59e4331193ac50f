/*
 * Brings a run to a halt in different ways: paused, asked about giving up, offered a revival or
 * settled at its end. The two settlement samples share EndRun, which fills in the room, the
 * counters and the equipment before it stops the game. LearnMuch supplies skills and props to both
 * EndRun and LatePause.
 */
namespace Lanternwood.Bot;

internal static class FlowSamples {
    [Sample(UIPanelType.PAUSE_PANEL, In = Stage.Run)]
    private static void Pause(Screen screen) => screen.Tap("MainGamePanel/pause");

    [Sample(UIPanelType.PAUSE_PANEL, In = Stage.Run, Wait = 1.8f)]
    private static void LatePause(Screen screen) {
        LearnMuch();
        Pause(screen);
    }

    [Sample(In = Stage.Run)]
    private static void GiveUpQuestion() => UIManager.Instance.Push<PausePanel>(UIPanelType.PAUSE_PANEL)!.OnReturnHomeClick();

    [Sample(UIPanelType.RESURGENCE_PANEL, In = Stage.Run)]
    private static void Revive() {
        UserDataManager.instance.GameNumber.Value = 6;
        // Switches the button on by hand, so that it shows whatever the panel itself decided when
        // it was pushed.
        UIManager.Instance.Push<ResurgencePanel>(UIPanelType.RESURGENCE_PANEL)!.adBtn.Active = true;
    }

    [Sample(UIPanelType.SETTLEMENTPANEL, In = Stage.Run, Wait = 2.6f)]
    private static void Settlement() {
        // Has to come before EndRun, which ends by stopping the game; ChapterPassed leaves the
        // flag alone.
        GameManager.instance.player.isDead = true;
        EndRun(32);
    }

    [Sample(UIPanelType.SETTLEMENTPANEL, In = Stage.Run, Wait = 3)]
    private static void ChapterPassed() => EndRun(50);

    private static void EndRun(int room) {
        LearnMuch();
        LevelManager.instance.Level = room;
        var hero = GameManager.instance.player;
        (hero.gameTime, hero.killNum, hero.killBossNum, hero.eliteLevelNum, hero.currentCoin, hero.stoneDropNum) = (754, 148, 3, 1, 1260, 2);
        // This list and the next go together by position: the repeated part 5 lines up with the
        // repeated item, so change both at once.
        hero.equipPartList = [(EquipPart)5, (EquipPart)5, (EquipPart)1];
        hero.equipItemList = [new(1, 1, 0), new(1, 1, 0), new(4, 3, 0)];
        GameManager.instance.StopGame();
    }

    private static void LearnMuch() {
        var skills = SkillManager.instance;
        foreach (var skill in skills.RandomSkill(9, PlayerRole.ALIBABA, isAllDifferentSKill: true)) skills.AddSkill(skill, isAdd: true, isSave: false);
        foreach (var prop in (Prop_Item[])[Prop_Item.魔镜, Prop_Item.金斧头, Prop_Item.毒苹果]) PropManager.instance.AddProp(prop, isSave: false, isAdd: true);
    }
}
