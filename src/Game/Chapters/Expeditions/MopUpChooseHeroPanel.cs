namespace Lanternwood.Game;

/// <summary>Asks which hero goes on an expedition, and sends him.</summary>
public sealed class MopUpChooseHeroPanel : BasePanel {
    [Authored] public Template heroItem = null!;
    [Authored] public Node heroItemParentTr = null!;
    [Authored] public Button btnBegin = null!;
    /// <summary>A hero is chosen, none is.</summary>
    [Authored] public List<Picture?> btnSprites = [];
    public int chapterId = 1;
    public MopUpItem? currentMopupPanel;

    private List<MopUpChooseHeroItem> items = [];

    private MopUpChooseHeroItem? Chosen => items.Find(static item => item.toggle_check.On);

    public override void OnEnter() {
        base.OnEnter();
        InitHeroItem();
    }

    public void InitHeroItem() {
        foreach (var old in items) old.Node.DestroyNow();
        var heroes = UserDataManager.instance.RoleInfo.Value.Keys.InDisplayOrder();
        // The chapters' records tell who is really away.
        var away = ChapterManager.Expeditions().Select(static expedition => expedition.playerRole);
        foreach (var hero in heroes.Except(away)) DynamicMopUpRoleState.Of(hero)?.Set(PlayerMopUpState.NotMopUp);
        items = heroes.ConvertAll(CreateItem);
        OnValueChanged();
    }

    private MopUpChooseHeroItem CreateItem(PlayerRole hero) {
        var item = heroItem.Make(heroItemParentTr).Get<MopUpChooseHeroItem>()!;
        item.Init(hero);
        item.toggle_check.Changed.Add(OnValueChanged);
        return item;
    }

    public void OnValueChanged() {
        btnBegin.Interactable = Chosen is not null;
        btnBegin.Get<Image>()!.Picture = btnSprites[btnBegin.Interactable ? 0 : 1];
    }

    [Operation]
    public void OnChooseClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (Chosen is not { } item || ChapterManager.Expedition(chapterId)?.Start(item.playerRole) != true) return;
        if (currentMopupPanel.Alive()) currentMopupPanel.RefreshMopUpItem();
        UIManager.Instance.BackToLastPanel();
    }
}
