namespace Lanternwood.Game;

/// <summary>The root of the running game.</summary>
public sealed class GameManager : Component {
    public static GameManager? instance { get; private set; }

    /// <summary>Materials of the lines that enemies aim with.</summary>
    [Hidden] public List<Material> lrs = [new() { Kind = "glow" }];

    protected override void OnCreated() => instance = this;
}
