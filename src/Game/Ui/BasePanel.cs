namespace Lanternwood.Game;

/// <summary>What every screen over the game has in common.</summary>
public class BasePanel : Component {
    /// <summary>The game stands still while it is open.</summary>
    public bool isPause = true;
    [Hidden] public Node? mainGO;

    public virtual void OnEnter() { }
    public virtual void OnExit() { }
    public void Close() { }

    protected override void OnCreated() => mainGO = Node.Find("mainGO");
}
