namespace Lanternwood.Game;

/// <summary>A setting that a scene can carry; no rule reads it.</summary>
public sealed class ProjectConfig : Component {
    [Authored] public int luckyTurntable = 5;
}
