namespace Lanternwood.Game;

/// <summary>The soldier's bounty makes the next room an elite room, which pays a prop when it is cleared.</summary>
public sealed class SoldierPanel : EventPanel {
    /// <summary>The elite room's row in the stage table.</summary>
    public int mapID;

    public override void OnEnter() {
        base.OnEnter();
        GetShowUI();
    }

    public void GetShowUI() => ShowTexts("UI_士兵通缉_标题", "UI_士兵通缉_描述", "UI_士兵通缉_选择描述");

    [Operation]
    public void OnAcceptCurseClick(bool isAccept) {
        Resolve();
        ClickSound();
        if (isAccept) {
            LevelManager.instance.isSoldierLevelID = mapID;
            BattleDataManager.instance.Bounty.Value = Events.event_ID;
        }
        Close();
    }
}
