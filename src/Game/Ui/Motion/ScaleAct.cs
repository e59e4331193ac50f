namespace Lanternwood.Game;

/// <summary>Holds two times for a template; it has no behaviour.</summary>
public sealed class ScaleAct : Component {
    [Authored] public float maxTime, time;
}
