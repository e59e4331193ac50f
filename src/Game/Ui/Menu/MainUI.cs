namespace Lanternwood.Game;

/// <summary>Between two runs. There is no menu yet: once nothing more is to be answered, the next run begins.</summary>
public sealed class MainUI : Component {
    private bool isLeaving;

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
