namespace Lanternwood.Game;

/// <summary>Promises a hero on one day, and gives her on a later one.</summary>
public sealed class SecondDayGivePanel : BasePanel {
    [Authored] public PlayerRole playerRole;
    [Authored] public Text btnText = null!, words = null!;
    public HeroGiftStep openType;

    public void Init(HeroGiftStep openType) {
        this.openType = openType;
        bool isClaim = openType == HeroGiftStep.Claim;
        btnText.Value = (isClaim ? "UI_角色赠送_按钮_领取" : "UI_角色赠送_按钮_确定").ToText();
        words.Value = (isClaim ? "UI_角色赠送_说明_领取" : "UI_角色赠送_说明_预告").ToText(playerRole.Name());
    }

    [Operation]
    public void OnConfirmClick() {
        if (!IsOnTop) return;
        ExTools.ButtonSound("Sound/sound_btn");
        DataCoder.SaveValue(MainUI.GiftSeenKey, true);
        DayImpression.GainTodaySubImpressionCount(MainUI.GiftDayLog, 1);
        if (openType == HeroGiftStep.Claim) {
            UIManager.Instance.ShowTip("UI_角色购买_购买成功".ToText());
            UserDataManager.instance.UnlockRole(playerRole);
        }
        CloseAndContinue();
    }
}
