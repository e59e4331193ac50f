namespace Lanternwood.Game;

/// <summary>What the player has of a hero: 0 locked, 1 unlocked, 2 unlocked and new.</summary>
[SavedAs("DynamicRoleState")]
public sealed class DynamicRoleState : DynamicInfo<RoleDataInfo> {
    public int state;
    /// <summary>The guided first run is still to come.</summary>
    public bool isFirstPlay = true;
}
