namespace Lanternwood.Bot;

/// <summary>Short cuts past the start-up.</summary>
public static class Stages {
    /// <summary>For a game that has just been set up.</summary>
    public static void Enter(this Screen screen, Stage stage) {
        screen.UntilScene("LoadingScene");
        if (stage == Stage.FirstStart) return;
        GameManager.agreePrivacy.Value = true;
        if (stage == Stage.Title) return;
        screen.SkipStartUp();
        screen.UntilScene("MainScene");
        screen.SkipPopUps();
        if (stage == Stage.Run) screen.StartRun();
        screen.Frames(3);
    }

    /// <summary>Builds the menu anew, as after a run, without its pop-ups.</summary>
    public static void ReloadMenu(this Screen screen) {
        var old = MainUI.instance;
        ExTools.LoadScene("MainScene");
        screen.Until(() => MainUI.instance is { } menu && menu != old);
        screen.SkipPopUps();
        screen.Frames(3);
    }

    /// <summary>Wakes the managers and asks for the menu, as a player who has chosen a hero before.</summary>
    public static void SkipStartUp(this Screen screen) {
        // The title must have asked for its own load of the menu first, or that would replace ours.
        screen.Frames(2);
        if (LoadingScene.instance is { } title) title.WakeManagers();
        else Templates.Load("Prefab/Managers")!.Make();
        Players.ChooseFirstHero();
        ExTools.LoadScene("MainScene");
    }

    /// <summary>Lets a menu that has just been loaded start, and calls off the pop-up that it is about to show.</summary>
    public static void SkipPopUps(this Screen screen) {
        screen.Frames(1);
        Node.Named(MainUI.BlockerName)?.DestroyNow();
    }

    /// <summary>From the menu into a new run of the chapter played last, whatever energy is left.</summary>
    public static void StartRun(this Screen screen, SchemaType mode = SchemaType.NormalSchema) {
        BattleDataManager.instance.isContinueGameRecord = false;
        BattleDataManager.instance.Mode.Value = mode;
        GameManager.instance.selectSchemaType = mode;
        UserDataManager.instance.ClearCurAdFairyCount();
        UserDataManager.instance.ClearCurAdFairyReplyHpCount();
        GameManager.instance.StartGame(UserDataManager.instance.LastChapter.Value);
        screen.UntilScene("SampleScene");
    }
}
