using static Lanternwood.Game.CorvaneTracker.ActiveCodeResult;

namespace Lanternwood.Game;

/// <summary>Takes a gift code.</summary>
public sealed class RedemptionPanel : BasePanel {
    private const string Invalid = "UI_飘分_兑换提示_1";

    [Authored] public InputField inputText = null!;
    private bool isWaiting;

    private string Code => inputText.Value.Trim();

    protected override void OnEnabled() {
        inputText.Value = "";
        Pointer.Selected = inputText.Node;
    }

    public TextChecking CheckInputText() => Code.Length switch {
        0 => TextChecking.NULL,
        < GiftCodeManager.MinLength => TextChecking.ERROR,
        _ => TextChecking.OK,
    };

    [Operation]
    public void OnClick() {
        if (isWaiting || !IsOnTop) return;
        if (IsDeveloperPhrase()) SwitchDeveloperMode();
        else if (CheckInputText() == TextChecking.OK) ChechCDK();
        else Refuse(CheckInputText() == TextChecking.NULL ? "UI_飘分_兑换提示_2" : Invalid);
    }

    [Operation] public void CloseClick() => Close();

    private bool IsDeveloperPhrase() =>
        GameManager.instance.Is999Version() && Code.Length > 0 && inputText.Value == VekInitArgs.GetBase("Developer")["Phrase"].AsString;

    private static void SwitchDeveloperMode() {
        bool isOn = !GameManager.instance.noSDK;
        GameManager.instance.SetDeveloperMode(isOn);
        UIManager.Instance.ShowTip((isOn ? "开启".ToText() + "NoSdk" : "关闭".ToText() + "Sdk") + "模式成功".ToText());
    }

    public void ChechCDK() {
        if (SettingPanel.lastInstance is not { } settings) {
            Refuse(Invalid);
            return;
        }
        isWaiting = true;
        settings.OnRestorePurchaseOrUseGiftCode(Code, OnAnswer);
    }

    private void OnAnswer(int result) {
        isWaiting = false;
        if (result == Redeemed) {
            ExTools.ButtonSound("Sound/sound_btn");
            if (IsOnTop) Close();
            return;
        }
        Refuse(result switch {
            Expired => "UI_飘分_兑换提示_5",
            AlreadyClaimed => "UI_飘分_兑换提示_4",
            OtherChannel when Device.Language == "ChineseSimplified" => "兑换失败，该兑换码不属于您游戏所在渠道",
            RequestFailed => "UI_广告_无网络",
            _ => Invalid,
        });
    }

    private static void Refuse(string textId) {
        UIManager.Instance.ShowTip(textId.ToText());
        ExTools.ButtonSound("Sound/sound_btn_fail");
    }
}
