namespace Lanternwood.Game;

/// <summary>Whether a hero is away on an expedition.</summary>
[SavedAs("DynamicMopUpRoleState")]
public sealed class DynamicMopUpRoleState : DynamicInfo<RoleDataInfo> {
    public PlayerMopUpState playerMopUpState = PlayerMopUpState.NotMopUp;
}
