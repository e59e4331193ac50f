namespace Lanternwood.Game;

/// <summary>Tells a minor that play time is over. The desktop channel never reports a minor.</summary>
public sealed class AlertPanel_anti : BasePanel {
    public void Init() { }
}
