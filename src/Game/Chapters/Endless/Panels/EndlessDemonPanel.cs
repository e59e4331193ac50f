namespace Lanternwood.Game;

/// <summary>Shows the curses that the enemies of a run have been given, and hands their icons to the battle's screen.</summary>
public sealed class EndlessDemonPanel : BasePanel {
    [Authored] public Node skillList = null!;
    [Authored] public Text desText = null!;
    public List<MonsterBuffItem> monsterItemList = [];

    public void Init(List<AdditionType> buffInfoList) {
        ClearList();
        ShowSkill(buffInfoList);
        var level = LevelManager.instance;
        desText.Value = "UI_无尽诅咒界面_描述".ToText(level.IsEndless ? level.endlessStageNumChapter : LevelManager.maxLevel);
    }

    public void ShowSkill(List<AdditionType> buffInfoList) {
        foreach (var curse in buffInfoList) {
            if (ObjectPool.GetInstance().GetObj("monsterBuffItem", default, Quaternion.Identity, skillList)?.Get<MonsterBuffItem>() is not { } row)
                return;
            row.Node.ToFront();
            row.Node.LocalScale = Vector3.One;
            row.Init(curse);
            monsterItemList.Add(row);
        }
    }

    [Operation]
    public void OnClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.BackToLastPanel();
    }

    public override void OnExit() {
        MainGamePanel.instance?.ShowEndelssDemonBuff(monsterItemList.ConvertAll(static row => row.buffIcon.Picture));
        base.OnExit();
    }

    public void ClearList() {
        foreach (var row in monsterItemList) ObjectPool.GetInstance().RecycleObj(row.Node);
        monsterItemList.Clear();
    }
}
