using static Lanternwood.Game.GameLoginPanelStatus;

namespace Lanternwood.Game;

/// <summary>The screen of <see cref="GameLoginLogic"/>: it shows the flow's status and passes the presses on.</summary>
public sealed class LoginPanel : BasePanel, IGameLoginCallbacker {
    public GameLoginPanelStatus curStatus;
    [Authored] public Node closeBtn = null!, loginChannelGO = null!, loginingGO = null!, exitGameGO = null!;
    [Authored] public Node guestBtn = null!, wechatBtn = null!, qqBtn = null!;
    [Authored] public Button channelBtn = null!;
    [Authored] public Image channelImage = null!;
    [Authored] public Text channelText = null!;
    [Authored] public Picture? huaweiSprite, huaweiBtnSprite;
    [Authored] public Node loginSwithBtn = null!;
    [Authored] public Text tipsText = null!;
    /// <summary>Goes on with the start-up when the player may play.</summary>
    public Action? startGameCallfunc;

    public override void OnEnter() {
        base.OnEnter();
        UIManager.Instance.CloseLoading();
        ActiveCloseBtn(show: true);
    }

    /// <summary>When something else closes the panel, such as the back key, the flow has to hear of it.</summary>
    public override void OnExit() {
        base.OnExit();
        var status = curStatus;
        curStatus = 关闭;
        if (status == 存档下载成功需重启游戏) SDKManager.ExitGame();
        else if (status != 关闭) GameLoginLogic.CloseLogin();
    }

    public void SetLoginPanelStatus(GameLoginPanelStatus status) {
        curStatus = status;
        if (this.Alive()) RefrshShow();
    }

    public void RefrshShow() {
        if (curStatus == 关闭) {
            if (UIManager.Instance.mPanelStack.TryPeek(out var top) && top == this) UIManager.Instance.BackToLastPanel();
            return;
        }
        loginChannelGO.Active = curStatus is 含游客登录按钮 or 不含游客登录按钮;
        loginingGO.Active = curStatus is 登录中 or 登录中含切换;
        exitGameGO.Active = curStatus == 存档下载成功需重启游戏;
        guestBtn.Active = curStatus == 含游客登录按钮 && !VekChannelManager.IsNoGuestLogIn();
        loginSwithBtn.Active = curStatus == 登录中含切换;
        tipsText.Node.Active = !exitGameGO.Active;
        // Saving is off after a download: whatever was played on would be lost.
        if (exitGameGO.Active) ActiveCloseBtn(show: false);
        if (SDKManager.GetPlatformChannel().Equals("HUAWEI", StringComparison.OrdinalIgnoreCase)) {
            channelImage.Picture = huaweiSprite;
            channelText.Value = "华为账号登录".ToText();
            channelBtn.Get<Image>()!.Picture = huaweiBtnSprite;
        }
        channelBtn.Node.Active = true;
        wechatBtn.Active = false;
        qqBtn.Active = false;
    }

    public void ActiveCloseBtn(bool show) => closeBtn.Active = show;
    public void StartGame() => startGameCallfunc?.Invoke();
    public void ShowStartGameButton(bool status) { }

    public void ShowToastAutoLoginFailedThenManualLogin() => Toast("自动登录失败，请手动登录");
    public void ShowToastLoginFailedCheckNetwork() => Toast("登录失败，请检查网络连接");
    public void ShowToastAutoLoginFailedThenOfflineGame() => Toast("自动登录失败，进入离线游戏");
    public void ShowToastLoginFailed() => Toast("登录失败");
    public void ShowToastLoginSuccess() => Toast("登录成功");

    [Operation] public void GuestLogin() => Press(GameLoginLogic.GuestLogin);
    [Operation] public void ChannelLogin(int type) => Press(() => GameLoginLogic.GameLogin(type));
    [Operation] public void CancelLogin() => Press(GameLoginLogic.CancelLogin);
    [Operation] public void ClosePanel() => Press(GameLoginLogic.CloseLogin);
    [Operation] public void ExitGame() => Press(SDKManager.ExitGame);

    private static void Toast(string textId) => UIManager.Instance.ShowTip(textId.ToText());

    private static void Press(Action action) {
        ExTools.ButtonSound("Sound/sound_btn");
        action();
    }
}
