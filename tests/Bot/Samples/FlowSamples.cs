namespace Lanternwood.Bot;

internal static class FlowSamples {
    [Sample(UIPanelType.PAUSE_PANEL, In = Stage.Run)]
    private static void Pause(Screen screen) => screen.Tap("MainGamePanel/pause");

    [Sample(In = Stage.Run)]
    private static void GiveUpQuestion() => UIManager.Instance.Push<PausePanel>(UIPanelType.PAUSE_PANEL)!.OnReturnHomeClick();

    [Sample(UIPanelType.SETTLEMENTPANEL, In = Stage.Run, Wait = 1.2f)]
    private static void Settlement() => GameManager.instance.StopGame();
}
