namespace Lanternwood.Game;

/// <summary>Whether a hero is away on an expedition.</summary>
[SavedAs("DynamicMopUpRoleState")]
public sealed class DynamicMopUpRoleState : DynamicInfo<RoleDataInfo> {
    public PlayerMopUpState playerMopUpState = PlayerMopUpState.NotMopUp;

    public static DynamicMopUpRoleState? Of(PlayerRole hero) => SingleDynamicGroup<DynamicMopUpRoleState>.Instance.GetInfoById((int)hero);

    public void Set(PlayerMopUpState state) {
        if (playerMopUpState == state) return;
        playerMopUpState = state;
        Save();
    }
}
