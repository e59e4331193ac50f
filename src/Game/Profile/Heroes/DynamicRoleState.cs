namespace Lanternwood.Game;

/// <summary>What the player has of a hero.</summary>
[SavedAs("DynamicRoleState")]
public sealed class DynamicRoleState : DynamicInfo<RoleDataInfo> {
    public RoleState state;
    /// <summary>The guided first run is still to come.</summary>
    public bool isFirstPlay = true;

    public static DynamicRoleState? Of(PlayerRole role) => SingleDynamicGroup<DynamicRoleState>.Instance.GetInfoById((int)role);
}
