namespace Lanternwood.Game;

/// <summary>Sends a minor to bed. No channel tells us of any yet.</summary>
public sealed class AlertPanel_anti : BasePanel {
    public void Init() { }
}
