namespace Lanternwood.Bot;

/// <summary>Short cuts past the start-up.</summary>
public static class Stages {
    /// <summary>For a game that has just been set up.</summary>
    public static void Enter(this Screen screen, Stage stage) {
        screen.UntilScene("LoadingScene");
        if (stage == Stage.Title) return;
        Templates.Load("Prefab/Managers")!.Make();
        Players.ChooseFirstHero();
        ExTools.LoadScene("MainScene");
        screen.UntilScene("MainScene");
        if (stage == Stage.Menu) Node.FirstInScene<MainUI>()!.Enabled = false;
        else screen.UntilScene("SampleScene");
        screen.Frames(3);
    }
}
