namespace Lanternwood.Game;

/// <summary>Between two runs. There is no menu yet: once nothing more is to be answered, the next run begins.</summary>
public sealed class MainUI : Component {
    public static MainUI? instance => null;

    public List<BottomBtn> bottomBtns = [];
    private bool isLeaving;

    public void ResetCoin() { }
    public void ResetDiamond() { }
    public void ResetAccountInfo() { }
    public void HideUpBottom(bool hide) { }
    public void GoToChapter() { }
    public void CheckPopPanel() { }

    protected override void OnFrame() {
        if (isLeaving || UIManager.Instance.mPanelStack.Count > 0) return;
        isLeaving = true;
        var (game, profile, record) = (GameManager.instance, UserDataManager.instance, BattleDataManager.instance);
        record.isContinueGameRecord = false;
        game.selectSchemaType = SchemaType.NormalSchema;
        record.Mode.Value = game.selectSchemaType;
        profile.ClearCurAdFairyCount();
        profile.ClearCurAdFairyReplyHpCount();
        game.StartGame(profile.LastChapter.Value);
    }
}
