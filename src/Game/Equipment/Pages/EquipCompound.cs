namespace Lanternwood.Game;

/// <summary>Merges three equal pieces into one of the next quality. The piece in the first slot passes on its level and entries.</summary>
public sealed class EquipCompound : EquipListPage {
    private const float GatherAt = 1, GatherTime = 0.2f, ShowLength = 1.8f;

    [Authored] public Button compoundBtn = null!, closeBtn = null!, quickSelectBtn = null!, quickCompoundBtn = null!;
    [Authored] public Template item = null!;
    [Authored] public Node itemContent = null!, quickCompoundPanel = null!;
    [Authored] public List<EquipPackageItem> selectEquipItem = [];
    [Authored] public Animator animator = null!;
    /// <summary>Switched off while the show runs.</summary>
    [Authored] public Group controls = null!;
    public readonly EquipData?[] selectEquipDatas = new EquipData?[EquipManager.MergeCount];

    private int Filled => selectEquipDatas.Count(static piece => piece is not null);

    protected override void OnDisabled() => quickCompoundPanel.Active = false;

    protected override void OnFrame() {
        if (GameManager.instance.noSDK && Input.WentDown(Key.C)) GetQuickSelectEquip();
    }

    public void Init() {
        controls.Interactable = true;
        closeBtn.Node.Active = true;
        RefreshItem();
    }

    public void CheckItemsRedPoint() {
        var counts = Manager.CheckCanCompoundItem();
        foreach (var cell in equipPackageItems)
            cell.SetRedPointShow(counts.GetValueOrDefault(EquipManager.MergeKey(cell.Piece.StaticInfo)) >= EquipManager.MergeCount);
    }

    public void RefrshEquipPackageItemsDataShow() {
        foreach (var cell in equipPackageItems) cell.RefrshShow();
    }

    /// <summary>Shows the buttons and frees the cells that fit what is picked.</summary>
    public void RefreshPackageShow() {
        int filled = Filled;
        bool isFull = filled == EquipManager.MergeCount;
        compoundBtn.Node.Active = isFull;
        quickSelectBtn.Node.Active = filled > 0 && !isFull;
        quickCompoundBtn.Node.Active = filled == 0 && controls.Interactable && Manager.GetCanCompoundEquip().Count > 0;
        foreach (var cell in equipPackageItems) {
            var row = cell.Piece.StaticInfo;
            bool picked = selectEquipDatas.Contains(cell.Piece);
            bool fits = filled == 0 ? row.quality < EquipInfo.Gold : row == selectEquipDatas[0]!.StaticInfo;
            cell.canSelect = picked || (fits && !isFull);
            cell.SetState(picked ? EquipState.Select : EquipState.None);
        }
    }

    public void SelectItem(int idx) {
        var piece = equipPackageItems[idx].Piece;
        int slot = Array.IndexOf(selectEquipDatas, null);
        if (slot < 0 || selectEquipDatas.Contains(piece)) return;
        selectEquipDatas[slot] = piece;
        selectEquipItem[slot].Node.Active = true;
        selectEquipItem[slot].Init(EquipListKind.Merge, piece, canSelect: true, idx, () => TakeDown(slot));
        RefreshPackageShow();
    }

    /// <summary>Empties a slot; the first one takes the others with it.</summary>
    public void TakeDown(int idx) {
        for (int slot = 0; slot < selectEquipDatas.Length; slot++) {
            if (idx != 0 && slot != idx) continue;
            selectEquipDatas[slot] = null;
            selectEquipItem[slot].Node.Active = false;
        }
        RefreshPackageShow();
    }

    /// <summary>Fills the free slots with the partners of the lowest level.</summary>
    [Operation]
    public void GetQuickSelectEquip() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (Filled == 0) return;
        var partners = equipPackageItems.Where(static cell => cell is { canSelect: true, state: EquipState.None })
            .OrderBy(static cell => cell.Piece.lv);
        foreach (var cell in partners.Take(EquipManager.MergeCount - Filled).ToList()) SelectItem(cell.idx);
    }

    [Operation]
    public void Compound() {
        ExTools.ButtonSound("Sound/sound_btn");
        EquipData[] pieces = [.. selectEquipDatas.OfType<EquipData>()];
        EquipFeedback.Merge([pieces], () => Merge(pieces));
    }

    private void Merge(EquipData[] pieces) {
        if (Manager.CompoundEquip(pieces, isSave: true) is not { } merged) return;
        var refund = Manager.EquipRestitution(pieces[1..], haveRecovery: false);
        UserDataManager.instance.AddCompoundNumber(merged.StaticInfo.quality);
        controls.Interactable = false;
        compoundBtn.Node.Active = false;
        closeBtn.Node.Active = false;
        animator.SetTrigger("Compound");
        var show = Tween.Sequence(Node).Unscaled();
        foreach (var slot in selectEquipItem.Skip(1)) show.Insert(GatherAt, Tween.Position(slot.Node, selectEquipItem[0].Node.Position, GatherTime));
        show.Call(GatherAt + GatherTime, () => ShowMerged(merged));
        show.Call(ShowLength, () => EndShow(merged, refund));
    }

    [Operation]
    public void OnGetQuickCompoundClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (Manager.GetCanCompoundEquip().Count == 0) EquipFeedback.Tip("没有可以合成的");
        else quickCompoundPanel.Active = true;
    }

    [Operation] public void StartCompoundSound() => MusicManager.PlaySound("Sound/宝石合成中");
    [Operation] public void CompoundSound() => MusicManager.PlaySoundMustPlay("Sound/合成_锤子敲打");

    protected override void Rebuild() {
        Array.Clear(selectEquipDatas);
        foreach (var slot in selectEquipItem) {
            slot.Node.LocalPosition = Vector3.Zero;
            // During the show the slots keep the pieces that were merged.
            if (controls.Interactable) slot.Node.Active = false;
        }
        equipPackageItems = Cells.Show(itemContent, item, EquipListKind.Merge, Manager.GetEquipPackageInfo(excludeLock: true), OfferPiece);
        CheckItemsRedPoint();
        RefreshPackageShow();
    }

    private void OfferPiece(int idx) =>
        EquipItemDetailPanel.Show(DetailMode.MergePick, equipPackageItems[idx].Piece, left: static () => { }, right: () => SelectItem(idx));

    private void ShowMerged(EquipData merged) {
        foreach (var slot in selectEquipItem.Skip(1)) slot.Node.Active = false;
        selectEquipItem[0].Init(EquipListKind.Merge, merged);
    }

    private void EndShow(EquipData merged, List<BoxUnit> refund) {
        MusicManager.PlaySound("Sound/宝石合成成功");
        Init();
        EquipFeedback.TipAbovePage("UI_宝石详情界面_飘分_合成成功");
        EquipItemDetailPanel.ShowResult(merged, refund);
    }
}
