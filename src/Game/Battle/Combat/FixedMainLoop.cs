namespace Lanternwood.Game;

/// <summary>Calls things at whole milliseconds, counted in physics steps.</summary>
public class FixedMainLoop : Component {
    [Hidden] public int timer;
    /// <summary>At the start of every physics step.</summary>
    [Hidden] public Action? onFixedUpdate;
    /// <summary>Once, then forgotten.</summary>
    [Hidden] public Action? onDisable, onDestroy;

    public virtual void Init() { }
    public void ClearAll() { }
    public void Push(int delay, Action callback) { }
    public void Refresh() { }
}
