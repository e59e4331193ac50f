namespace Lanternwood.Game;

public enum GameLoginPanelStatus {
    /// <summary>Closed.</summary>
    关闭,
    /// <summary>The login buttons and the guest button.</summary>
    含游客登录按钮,
    /// <summary>The login buttons alone.</summary>
    不含游客登录按钮,
    /// <summary>Logging in.</summary>
    登录中,
    /// <summary>Logging in, with a button to switch accounts.</summary>
    登录中含切换,
    /// <summary>A save was downloaded; the game must be started again.</summary>
    存档下载成功需重启游戏,
}
