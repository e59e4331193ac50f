namespace Lanternwood.Game;

/// <summary>Between two runs. There is no menu yet: once nothing more is to be answered, the next run begins.</summary>
public sealed class MainUI : Component {
    private bool isLeaving;

    protected override void OnFrame() {
        if (isLeaving || UIManager.Instance.mPanelStack.Count > 0) return;
        isLeaving = true;
        BattleDataManager.instance.isContinueGameRecord = false;
        GameManager.instance.StartGame(UserDataManager.instance.LastChapter.Value);
    }
}
