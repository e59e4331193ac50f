namespace Lanternwood.Game;

/// <summary>Leads the player to his account. There is no service to log in to yet, so nothing opens the panel.</summary>
public static class GameLoginLogic {
    public static Action? OnLoginPanelOpen { get; set; }
    public static IGameLoginCallbacker? loginCallbacker { get; set; }
}
