namespace Lanternwood.Game;

/// <summary>The user agreement, which is also the consent to ads. The start-up asks once, the settings whenever the player wants.</summary>
public static class UserAgreement {
    public static void Ask(Action? then = null) {
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL_SCROLLVIEW) is not { } dialog) return;
        dialog.ShowAlert(() => Answer(isAccepted: true), () => Answer(isAccepted: false), null, "用户协议".ToText());
        dialog.SetBtnTxt("同意".ToText(), "拒绝".ToText());

        void Answer(bool isAccepted) {
            ExTools.ButtonSound("Sound/sound_btn");
            dialog.ClosePanel();
            VekChannelManager.SetAcceptAdsPolicy(isAccepted);
            then?.Invoke();
            if (isAccepted) AdsManager.LoadAdsScene("Free Box");
        }
    }
}
