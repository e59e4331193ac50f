namespace Lanternwood.Game;

/// <summary>Shows a web page. On a desktop that is the browser's job, so nothing of this stays on screen.</summary>
public sealed class VekWebView : Component {
    public void Load(string url, int typeNum) {
        Device.OpenPage(url);
        ObjectPool.GetInstance().RecycleObj(Node);
    }
}
