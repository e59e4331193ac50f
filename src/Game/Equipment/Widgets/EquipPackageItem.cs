namespace Lanternwood.Game;

/// <summary>The cell of every list of pieces.</summary>
public sealed class EquipPackageItem : EquipFace {
    [Authored] public Node grayGO = null!, redPoint = null!, equipGO = null!, selectGO = null!;
    [Authored] public Button selectBtn = null!;
    public EquipListKind panelType;
    public bool canSelect;
    public int idx;
    public EquipState state;
    /// <summary>The piece was worn when the cell was set up.</summary>
    public bool isEquip;
    private Action? func;

    public EquipData Piece => data!;

    public void Init(EquipListKind type, EquipData data, bool canSelect = true, int idx = 0, Action? selectFunc = null) {
        panelType = type;
        this.data = data;
        this.canSelect = canSelect;
        this.idx = idx;
        func = selectFunc;
        RefrshShow();
        isEquip = data.isEquip;
        equipGO.Active = isEquip;
        SetState(EquipState.None);
        Node.LocalScale = Vector3.One;
        SetRedPointShow(show: false);
    }

    public void RefrshShow() => Show(Piece);
    public void Select() => SetState(EquipState.Select);
    public void NoSelect() => SetState(EquipState.None);
    public void SetRedPointShow(bool show) => redPoint.Active = show;

    public void SetState(EquipState equipState) {
        state = equipState;
        bool picked = state == EquipState.Select;
        bool free = canSelect && !picked;
        selectGO.Active = picked;
        (selectBtn.Interactable, grayGO.Active) = panelType switch {
            EquipListKind.Chooser => (free && !isEquip, !free || isEquip),
            EquipListKind.Merge or EquipListKind.Pick => (free, !free),
            EquipListKind.Bag => (true, false),
            EquipListKind.Dismantle => (true, picked),
            _ => (selectBtn.Interactable, grayGO.Active),
        };
    }

    [Operation]
    public void SelectItem() {
        ExTools.ButtonSound("Sound/sound_btn");
        func?.Invoke();
    }
}
