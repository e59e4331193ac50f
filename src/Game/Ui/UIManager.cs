namespace Lanternwood.Game;

/// <summary>Shows what lies over the scene. Until there are panels, the log tells what they would say.</summary>
public sealed class UIManager {
    public static UIManager Instance { get; } = new();

    /// <summary>Puts a panel on top and returns it. None exists yet, and whoever asks goes on without.</summary>
    public BasePanel? PushPanel(UIPanelType panelType) => null;
    /// <summary>Closes the panel on top first, or all of them.</summary>
    public BasePanel? PushPanel(UIPanelType panelType, bool isPopCurrentPanel) => PushPanel(panelType);
    /// <summary>Holds the game while a panel wants it to stand still.</summary>
    public bool CheckGamePause() => false;

    public void ShowLoading() { }
    public void CloseLoading() { }
    public void ShowTip(string str, int type, float offsetY) => Log.Message(str);
}
