namespace Lanternwood.Game;

/// <summary>Celebrates a hero's new level. It has no template yet.</summary>
public sealed class RoleLevelUp : BasePanel {
    public void Init(PlayerRole playerRole, int initLv, int targetLv) { }
}
