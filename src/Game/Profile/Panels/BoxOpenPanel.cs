namespace Lanternwood.Game;

/// <summary>
/// Opens a box. All rewards are granted at the start, so leaving loses nothing; then each press shows one card, and at last all of them.
/// Holding the button down does the same without a break.
/// </summary>
public sealed class BoxOpenPanel : BasePanel {
    private const float CardInterval = 0.1f, SummaryPause = 1;
    /// <summary>How much faster cards come while the button is held.</summary>
    private const float HeldSpeed = 1.5f;
    /// <summary>The player who has clicked through the cards stops that long before the next click buys another box or starts a run.</summary>
    private const float RestAfterCards = 0.9f;
    private const float IconHeight = 38;
    private const int RareQuality = 3;
    private static readonly Color kindColor = new(30 / 255f, 230 / 255f, 1);

    [Authored] public Button openBtn = null!;
    [Authored] public Figure boxImg = null!;
    /// <summary>By <see cref="BoxType"/>.</summary>
    [Authored] public List<Model> boxModels = [];
    /// <summary>The card, the words about it, and the count of cards that are left.</summary>
    [Authored] public Node rewardItemGO = null!, rewardDescGO = null!, bottomGO = null!;
    [Authored] public EquipItem equipItem = null!;
    [Authored] public Image rewardIcon = null!, lightImg = null!;
    [Authored] public Text rewardNum = null!, rewardName = null!, rewardType = null!, rewardDesc = null!, boxNum = null!;
    [Authored] public EntryList equipListGO = null!;
    [Authored] public Node topGO = null!, itemListParent = null!;

    public BoxType type;
    /// <summary>The caller's list, and the copy that was granted.</summary>
    public List<BoxUnit> boxUnits = [], cloneBoxUnits = [];
    /// <summary>Cards shown so far.</summary>
    public int curNum;
    /// <summary>The last card has been shown; the summary has begun; it has ended.</summary>
    public bool openFinish, isOpenFinish, isFinish;
    private Animator animator = null!;

    /// <summary>Grants the rewards and shows them, each on a card of its own.</summary>
    public static void Open(List<BoxUnit> boxUnits, BoxType type) =>
        UIManager.Instance.Push<BoxOpenPanel>(UIPanelType.BOX_OPEN_PANEL)?.Init(boxUnits, type);

    protected override void OnCreated() {
        base.OnCreated();
        animator = Get<Animator>()!;
    }

    public override void CloseAni() => SetPanelActive(false);

    public override void OnExit() {
        Tweens.Kill(this);
        MainUI.instance?.HideUpBottom(false);
        base.OnExit();
    }

    public void Init(List<BoxUnit> boxUnits, BoxType type) {
        MainUI.instance?.HideUpBottom(true);
        Tweens.Kill(this);
        foreach (var card in itemListParent.Children) card.Destroy();
        this.type = type;
        this.boxUnits = boxUnits;
        curNum = 0;
        // An empty box goes straight to its summary.
        openFinish = boxUnits.Count == 0;
        isOpenFinish = false;
        isFinish = false;
        topGO.Active = false;
        bottomGO.Active = true;
        boxImg.Model = boxModels[(int)type];
        GetReward();
        OpenBox();
    }

    // Saved with the frame, not before its end: what the caller pays or marks as claimed must reach the disk together with the rewards.
    private void GetReward() => cloneBoxUnits = BoxGrant.Grant(boxUnits);

    [Operation]
    public void OpenBox() {
        if (isFinish) {
            Close();
            UIManager.Instance.mPanelStack.TryPeek(out var below);
            // Among achievements the next "Claim" may lie at this very place; elsewhere it may be a price.
            if (below is not TaskAndAchivePanel { inTask: false }) Pointer.AwaitPause(RestAfterCards);
        }
        else if (openFinish && !isOpenFinish) OpenFinish();
        else if (curNum < cloneBoxUnits.Count) RevealNext();
    }

    protected override void OnFrame() {
        base.OnFrame();
        animator.Speed = openBtn.IsHeld ? HeldSpeed : 1;
        // Who still holds the button must let go before a press can close the list.
        if (isFinish) openBtn.Interactable |= !openBtn.IsHeld;
        else if (openBtn is { IsHeld: true, Interactable: true }) OpenBox();
    }

    private void RevealNext() {
        openBtn.Interactable = false;
        ShowCard(false);
        InitBoxImg();
        animator.SetTrigger("OpenBox");
        var piece = FillCard(cloneBoxUnits[curNum]);
        int quality = piece?.quality ?? 1;
        MusicManager.PlaySound(quality >= RareQuality ? "Sound/宝箱_宝石_稀有" : "Sound/宝箱_卡片_普通");
        rewardType.Color = piece is null ? kindColor : EquipLooks.QualityColor(quality);
        ChangeLightColor(quality);
        curNum++;
        boxNum.Value = $"{cloneBoxUnits.Count - curNum}";
        bottomGO.Active = curNum < cloneBoxUnits.Count;
    }

    private void ShowCard(bool isShown) {
        rewardItemGO.Active = isShown;
        rewardDescGO.Active = isShown;
    }

    private void InitBoxImg() => boxImg.Animator?.Play("Shut", start: 0);
    private void ChangeLightColor(int quality) => lightImg.Color = EquipLooks.QualityColor(quality);

    /// <summary>Returns the row of a piece of equipment.</summary>
    private EquipInfo? FillCard(BoxUnit unit) {
        bool isProp = unit.type == BoxUnitType.Prop;
        var piece = PieceOf(unit);
        bool showsEntries = piece is not null && unit.type == BoxUnitType.Equip;
        equipItem.Node.Active = piece is not null;
        rewardIcon.Node.Active = piece is null;
        rewardIcon.Node.LocalPosition = rewardIcon.Node.LocalPosition with { Y = isProp ? 0 : IconHeight };
        rewardNum.Node.Active = !isProp;
        rewardNum.Value = $"x {unit.num}";
        equipListGO.Node.Active = showsEntries;
        rewardDesc.Node.Active = !showsEntries;
        rewardType.Node.Active = unit.type is not (BoxUnitType.Prop or BoxUnitType.Special);
        if (piece is null) {
            FillPlainCard(unit);
            return null;
        }
        equipItem.Init(piece, EquipItemUse.BoxCard);
        if (showsEntries) equipListGO.Show(piece);
        SetWords(piece.Name, piece.QualityName, piece.Description);
        return piece.StaticInfo;
    }

    /// <summary>The piece that was granted; for a reward code one like it, which the player does not get.</summary>
    private static EquipData? PieceOf(BoxUnit unit) => unit.type switch {
        BoxUnitType.Equip => EquipManager.instance.GetEquipDataByID(unit.id),
        BoxUnitType.EquipCode when EquipInfo.Of(unit.id) is { } row =>
            EquipManager.instance.GetEquipData(row.type, row.quality, unlessEntry: true, row.lv),
        _ => null,
    };

    // A reward that names nothing leaves the card as it was.
    private void FillPlainCard(BoxUnit unit) {
        if (unit.IsEquipment || unit.Icon() is not { } icon) return;
        rewardIcon.Picture = icon;
        string resource = "UI_宝箱开启_类型_资源".ToText();
        switch (unit.type) {
            case BoxUnitType.Material: SetWords(MaterialId.Name(unit.id), resource, MaterialId.Description(unit.id)); break;
            case BoxUnitType.Coin: SetWords("UI_宝箱开启_名字_金币".ToText(), "UI_宝箱开启_类型_普通道具".ToText(), "UI_宝箱开启_说明_金币".ToText()); break;
            case BoxUnitType.Diamond: SetWords("UI_宝箱开启_名字_钻石".ToText(), resource, "UI_宝箱开启_说明_钻石".ToText()); break;
            case BoxUnitType.Prop: SetWords(CardKind.Prop.Name(unit.id), "", CardKind.Prop.Description(unit.id)); break;
            case BoxUnitType.Special when unit.Hero is { } hero: SetWords(hero.Name(), "", hero.Description()); break;
            case BoxUnitType.Special when unit.id == (int)SpecialGrant.MonthCard:
                SetWords("UI_VIP月卡_标题".ToText(), "", "UI_云控礼包_VIP月卡描述".ToText());
                break;
            case BoxUnitType.Special: SetWords("UI_商店礼包_名称_去广告".ToText(), "", "UI_商店礼包_说明_去广告".ToText()); break;
        }
    }

    private void SetWords(string name, string kind, string description) {
        rewardName.Value = name;
        rewardType.Value = kind;
        rewardDesc.Value = description;
    }

    /// <summary>Called by the animation: the lid flies open and the card comes out.</summary>
    [Operation]
    public void ChangeBoxImg() {
        boxImg.Animator?.Play("Open", start: 0);
        MusicManager.PlaySound("Sound/宝箱_卡片出现");
        ShowCard(true);
    }

    /// <summary>Called by the animation when the card has come to rest.</summary>
    [Operation]
    public void BtnEnable() {
        openFinish = curNum >= cloneBoxUnits.Count;
        openBtn.Interactable = true;
    }

    private void OpenFinish() {
        isOpenFinish = true;
        openBtn.Interactable = false;
        ShowCard(false);
        bottomGO.Active = false;
        topGO.Active = true;
        animator.SetTrigger("OpenFinish");
        ShowRewardList();
    }

    private void ShowRewardList() {
        RewardGrid.Fit(itemListParent, boxUnits.Count, columns: 4, rows: 4);
        var show = Tween.Sequence(this).Unscaled();
        foreach (var unit in boxUnits) {
            var card = BoxRewardItem.Make("BoxRewardItem", itemListParent, unit);
            show.Wait(CardInterval).Call(() => {
                MusicManager.PlaySound("Sound/宝箱_卡片展示");
                card?.ShowAni();
            });
        }
        show.Wait(SummaryPause).Call(() => isFinish = true);
    }
}
