namespace Lanternwood.Game;

/// <summary>The menu's page of expeditions. There are none yet.</summary>
public sealed class FairylandPanel : Component {
    public bool IsHaveRedPoint() => false;
}
