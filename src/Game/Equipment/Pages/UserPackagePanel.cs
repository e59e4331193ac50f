namespace Lanternwood.Game;

/// <summary>The bag: a sheet that slides up, with a page of pieces and a page of materials.</summary>
public sealed class UserPackagePanel : EquipListPage {
    private const float SlideTime = 0.2f, HiddenY = -800, BackdropAlpha = 80 / 255f;
    private const float TabY = -38, ChosenTabX = 164, OtherTabX = 194;
    private const float CaptionOutline = 0.1f;

    [Authored] public Image maskImg = null!, equipIcon = null!, materialIcon = null!;
    [Authored] public Node mainGO = null!, pageList = null!, equipItemContent = null!, MaterialItemsContent = null!;
    [Authored] public Button equipBtn = null!, materialBtn = null!;
    [Authored] public Text equipTxt = null!, materialTxt = null!;
    /// <summary>The looks of a tab: not chosen, chosen.</summary>
    [Authored] public List<Color> colors = [];
    [Authored] public List<Picture> btnSpriteList = [], equipIconList = [], materialIconList = [];
    public readonly List<UserItem> MaterialItems = [];
    public bool isShow;
    private bool areItemsStale = true;

    protected override void OnCreated() {
        base.OnCreated();
        this.AddEventListener(ProfileEvents.Items, _ => areItemsStale = true);
        SwitchPage(BagPage.Equipment);
    }

    // The hero screen may hide the bag without sliding it out; it must slide in again after that.
    protected override void OnDisabled() {
        isShow = false;
        Tweens.Kill(mainGO);
    }

    protected override void OnLate() {
        base.OnLate();
        if (areItemsStale) RefreshUserItem();
    }

    /// <param name="action">Runs when the sheet has arrived.</param>
    public void PanelAni(bool show, Action? action = null) {
        if (show == isShow) return;
        isShow = show;
        Node.GetOrAdd<Group>().Touchable = show;
        Tweens.Kill(mainGO);
        maskImg.Color = Color.Black.WithAlpha(show ? 0 : BackdropAlpha);
        mainGO.Rect!.AnchoredPosition = new(0, show ? HiddenY : 0);
        Tween.Sequence(mainGO).Unscaled()
            .Append(Tween.Anchored(mainGO, Axis.Y, show ? 0 : HiddenY, SlideTime))
            .Join(Tween.Alpha(maskImg, show ? BackdropAlpha : 0, SlideTime))
            .Call(() => action?.Invoke());
    }

    [Operation] public void Hide() => RoleDetail.instance?.HidePackage();

    [Operation]
    public void SwitchPageBtn(BagPage type) {
        ExTools.ButtonSound("Sound/sound_btn_tag");
        SwitchPage(type);
    }

    public void SwitchPage(BagPage type) {
        ShowTab(equipBtn, equipIcon, equipIconList, equipTxt, side: -1, isChosen: type == BagPage.Equipment);
        ShowTab(materialBtn, materialIcon, materialIconList, materialTxt, side: 1, isChosen: type == BagPage.Materials);
        Tweens.Kill(pageList);
        Tween.LocalPosition(pageList, Axis.X, -Canvas.Width * (int)type, SlideTime).Unscaled();
    }

    public void RefreshEquipItem() {
        var pieces = Manager.GetEquipPackageInfo(excludeLock: false);
        Cells.TakeFromPool(equipItemContent, "EquipPackageItem", pieces.Count, Node);
        equipPackageItems = Cells.Fill(equipItemContent, EquipListKind.Bag, pieces, index => ShowDetail(pieces[index]));
    }

    public void RefreshUserItem() {
        areItemsStale = false;
        List<ItemType> held = [.. UserDataManager.instance.Items.Value.Where(static item => item.Value > 0).Select(static item => item.Key)];
        Cells.TakeFromPool(MaterialItemsContent, "UserItem", held.Count, Node);
        MaterialItems.Clear();
        for (int i = 0; i < held.Count; i++) {
            MaterialItems.Add(MaterialItemsContent.Children[i].Get<UserItem>()!);
            MaterialItems[i].Init(held[i]);
        }
    }

    protected override void Rebuild() => RefreshEquipItem();

    private static void ShowDetail(EquipData piece) {
        if (piece.isEquip) EquipItemDetailPanel.ShowWorn(piece);
        else EquipItemDetailPanel.Show(DetailMode.Unworn, piece, left: null, right: Wear);

        void Wear() {
            EquipFeedback.Tip("UI_飘分_水晶详情_3");
            RoleDetail.instance?.ShowPropertyChangeEffect(Manager.Equip(piece, isSave: true));
        }
    }

    private void ShowTab(Button tab, Image icon, List<Picture> icons, Text caption, int side, bool isChosen) {
        int look = isChosen ? 1 : 0;
        tab.Node.LocalPosition = new(side * (isChosen ? ChosenTabX : OtherTabX), TabY, 0);
        tab.Interactable = !isChosen;
        tab.Get<Image>()!.Picture = btnSpriteList[look];
        icon.Picture = icons[look];
        caption.Color = colors[look];
        caption.Outline = isChosen ? CaptionOutline : 0;
    }
}
