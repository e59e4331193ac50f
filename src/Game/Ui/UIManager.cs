namespace Lanternwood.Game;

/// <summary>Shows what lies over the scene. Until there are panels, the log tells what they would say.</summary>
public sealed class UIManager {
    public static UIManager Instance { get; } = new();

    public void ShowLoading() { }
    public void CloseLoading() { }
    public void ShowTip(string str, int type, float offsetY) => Log.Message(str);
}
