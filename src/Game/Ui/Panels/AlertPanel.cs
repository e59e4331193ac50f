namespace Lanternwood.Game;

/// <summary>A question or a notice. Its buttons only do what they are told: closing it is part of that.</summary>
public sealed class AlertPanel : BasePanel {
    [Authored] public Text alertText = null!;
    [Authored] public Button confirmButton = null!, cancelButton = null!;
    [Authored] public Text title = null!;

    /// <summary>Without a text the template's own stays; without a second action there is no second button.</summary>
    public void ShowAlert(Action? confirmAction, Action? cancelAction, string? showText, string title) {
        if (showText is not null) SetAlertText(showText);
        SetAction(confirmButton, confirmAction);
        SetAction(cancelButton, cancelAction);
        this.title.Value = title;
        confirmButton.Node.Active = true;
        cancelButton.Node.Active = cancelAction is not null;
        SetColors(confirm: "Gold", cancel: "Blue");
        SetBtnTxt("UI_继续游戏界面_确定".ToText(), "UI_继续游戏界面_取消".ToText());
    }

    public void SetBtnTxt(string? confirmButtonTxt, string? cancelButtonTxt) {
        confirmButton.Text = confirmButtonTxt ?? "";
        cancelButton.Text = cancelButtonTxt ?? "";
    }

    /// <summary>For the dialog that is showing now: the answer that destroys something is red, the other one gold.</summary>
    public void MarkHarmful(Button answer) {
        if (answer == confirmButton) SetColors(confirm: "Red", cancel: "Gold");
        else SetColors(confirm: "Gold", cancel: "Red");
    }

    private void SetColors(string confirm, string cancel) {
        confirmButton.Get<Image>()?.Picture = Pictures.Load("UIFrame/Button" + confirm);
        cancelButton.Get<Image>()?.Picture = Pictures.Load("UIFrame/Button" + cancel);
    }

    public void SetAlertText(string showText) => alertText.Value = showText;
    /// <summary>For the dialog that is showing now.</summary>
    public void HideOKButton() => confirmButton.Node.Active = false;
    public void ClosePanel() => UIManager.Instance.BackToLastPanel();

    /// <summary>Out of sight at once. It keeps its place on the stack.</summary>
    public void HidePanel() {
        Tweens.Kill(Node);
        SetPanelActive(false);
    }

    private static void SetAction(Button button, Action? action) {
        button.Clicked.Clear();
        if (action is not null) button.Clicked.Add(action);
    }
}
