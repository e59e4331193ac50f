namespace Lanternwood.Game;

/// <summary>The menu's expedition page: the way to the expeditions, with a mark while a hero waits with his finds.</summary>
public sealed class FairylandPanel : Component {
    [Authored] public List<Node> redPoint_red = [];

    private List<DynamicMopUpChapter> expeditions = [];

    protected override void OnStart() => expeditions = ChapterManager.Expeditions();
    protected override void OnFrame() => SetRedPointShow(expeditions.Exists(static expedition => expedition.IsWaiting), index: 0);

    public void SetRedPointShow(bool show, int index) => redPoint_red[index].Active = show;
    public bool IsHaveRedPoint() => redPoint_red.Exists(static mark => mark.Active);

    [Operation]
    public void OnOpenMopUpClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.PushPanel(UIPanelType.MopUpPanel);
    }
}
