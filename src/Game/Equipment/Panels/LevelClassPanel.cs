namespace Lanternwood.Game;

/// <summary>Promotes a gold piece by one class for diamonds.</summary>
public sealed class LevelClassPanel : BasePanel {
    private const float ShowLength = 0.6f;

    [Authored] public Node itemContent = null!, go_equip = null!, go_equiped = null!, go_promotion = null!, go_nomalSale = null!;
    /// <summary>Shown while nothing is chosen.</summary>
    [Authored] public Node hint = null!;
    [Authored] public EntryList entryEffectList = null!;
    [Authored] public Image img_bg = null!, img_type = null!, img_finish = null!;
    /// <summary>The piece as it will be.</summary>
    [Authored] public EquipItem promotedItem = null!;
    [Authored] public Text txt_lv = null!, txt_breakNum = null!, txt_oriDiamond = null!, txt_promotionDiamond = null!, txt_normalDiamond = null!;
    [Authored] public Text nameNow = null!, nameAfter = null!;
    [Authored] public Animator ani = null!;
    [Authored] public Button btn_buy = null!;
    /// <summary>Switched off while the show runs.</summary>
    [Authored] public Group controls = null!;
    public EquipData? selectEquip;
    public List<EquipPackageItem> equipPackageItems = [];

    private static EquipManager Manager => EquipManager.instance;

    public void Init() {
        controls.Interactable = true;
        ClearSelectEquip();
        RefreshEquip();
    }

    public void RefreshEquip() {
        var pieces = Manager.GetLevelClassActivityEquip(excludeLock: false, EquipInfo.Gold);
        equipPackageItems = Cells.Show(itemContent, Templates.Load("Prefab/EquipPackageItem")!, EquipListKind.Pick, pieces, SelectItem);
        RefreshShow();
    }

    public void RefreshShow() {
        btn_buy.Node.Active = selectEquip is not null;
        go_equip.Active = selectEquip is not null;
        hint.Active = selectEquip is null;
        if (selectEquip is null) return;
        go_equiped.Active = selectEquip.isEquip;
        txt_lv.Value = "lv：" + selectEquip.lv;
        txt_breakNum.Value = "+" + selectEquip.breakNum;
        txt_breakNum.Node.Active = selectEquip.breakNum != 0;
        RefreshEntryItem();
    }

    public void RefreshEntryItem() {
        if (selectEquip is null || GetNewClassEquip() is not { } promoted) return;
        entryEffectList.ShowPromotionPreview(selectEquip, promoted);
        promotedItem.Init(promoted, EquipItemUse.Icon);
        nameNow.Value = selectEquip.Name;
        nameAfter.Value = promoted.Name;
    }

    public void ClearSelectEquip() {
        selectEquip = null;
        RefreshShow();
    }

    public void SelectItem(int idx) {
        var cell = equipPackageItems[idx];
        var piece = cell.Piece;
        selectEquip = piece;
        img_bg.Picture = cell.qualityImg.Picture;
        img_type.Picture = cell.typeImg.Picture;
        img_finish.Picture = cell.finishImg.Picture;
        var price = PromotionPrice.Parse(GameManager.instance.GetLevelUpEquipPrice());
        long times = piece.breakNum + 1;
        go_nomalSale.Active = price.Normal == price.Promotion;
        go_promotion.Active = price.Normal != price.Promotion;
        txt_normalDiamond.Value = (price.Normal * times).ToString();
        txt_oriDiamond.Value = (price.Normal * times).ToString();
        txt_promotionDiamond.Value = (price.Promotion * times).ToString();
        btn_buy.Clicked.Clear();
        btn_buy.Clicked.Add(() => ClickBuy(price.Promotion * times));
        RefreshShow();
    }

    /// <summary>The chosen piece one class higher, unlocked and not yet owned.</summary>
    public EquipData? GetNewClassEquip() {
        if (selectEquip?.StaticInfo is not { } row) return null;
        var promoted = Manager.GetEquipData(row.type, row.quality, unlessEntry: true, row.lv + EquipInfo.TierStep);
        promoted?.Inherit(selectEquip);
        promoted?.BreakNum = selectEquip.breakNum;
        return promoted;
    }

    public void ClickBuy(long cost) {
        ExTools.ButtonSound("Sound/sound_btn");
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } alert) return;
        alert.ShowAlert(Confirm, alert.ClosePanel, "UI_升阶_是否升阶".ToText(cost), "UI_升阶_等阶提升".ToText());
        alert.SetBtnTxt("UI_退出游戏_按钮_确定".ToText(), "UI_退出游戏_按钮_取消".ToText());

        void Confirm() {
            alert.ClosePanel();
            ClickComfirmFinish(cost);
        }
    }

    public void ClickComfirmFinish(long cost) {
        if (selectEquip is not { } old || GetNewClassEquip() is not { } promoted) return;
        if (UserDataManager.instance.DiamondValue < cost) {
            EquipFeedback.Tip("UI_体力_钻石不足");
            return;
        }
        TaskAndAchiveManager.AddUpLevelClassEquipCount();
        TaskAndAchiveManager.AddTotalUplevelClass();
        UserDataManager.instance.AddDiamond(-cost, playAnim: false);
        Manager.GetEquip(promoted, isSave: true);
        Manager.Replace(old, promoted, isSave: true);
        Manager.RecordWornSlots();
        controls.Interactable = false;
        MusicManager.PlaySound("Sound/宝石合成中");
        ani.SetTrigger("LevelUp");
        Tween.Sequence(Node).Unscaled().Wait(ShowLength).Call(() => EndShow(promoted));
    }

    private void EndShow(EquipData promoted) {
        EventTracker.TrackEvent("EquipLevelClassUp", promoted.breakNum.ToString());
        MusicManager.PlaySound("Sound/宝石合成成功");
        Init();
        EquipFeedback.TipAbovePage("UI_升阶_等阶提升");
        EquipItemDetailPanel.ShowResult(promoted);
    }
}
