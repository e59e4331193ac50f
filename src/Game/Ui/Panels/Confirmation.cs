namespace Lanternwood.Game;

/// <summary>Asks before diamonds are spent or something is lost.</summary>
internal static class Confirmation {
    /// <summary>The question is closed before <paramref name="onYes"/> runs, and it runs once at most.</summary>
    /// <param name="isHarmful">"Yes" destroys something.</param>
    public static void Ask(string text, string title, Action onYes, bool isHarmful = false) {
        if (UIManager.Instance.mPanelStack.TryPeek(out var top) && top is AlertPanel) return;
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } alert) return;
        alert.ShowAlert(() => Answer(onYes), () => Answer(null), text, title);
        alert.SetBtnTxt("UI_退出游戏_按钮_确定".ToText(), "UI_退出游戏_按钮_取消".ToText());
        if (isHarmful) alert.MarkHarmful(alert.confirmButton);

        void Answer(Action? then) {
            if (!alert.IsOnTop) return;
            ExTools.ButtonSound("Sound/sound_btn");
            alert.ClosePanel();
            then?.Invoke();
        }
    }
}
