namespace Lanternwood.Game;

/// <summary>One piece that follows its changes. In a worn slot it has a red point and opens the piece's details.</summary>
public sealed class EquipItem : EquipFace {
    [Authored] public EquipItemUse itemType = EquipItemUse.WornSlot;
    /// <summary>Level and cap, for screens that have room for them.</summary>
    [Authored] public Text? lvText;
    [Authored] public Node redPointGO = null!;

    protected override void OnCreated() {
        this.AddEventListener(EquipManager.ChangeEvent, _ => Refresh(RefrshItemShow));
        this.AddEventListener(ProfileEvents.Scrolls, _ => Refresh(CheckRedPoint), order: 1);
    }

    public void Init(EquipData data, EquipItemUse itemType) {
        this.data = data;
        this.itemType = itemType;
        // Elsewhere a tap belongs to whatever lies around it.
        Get<Button>()!.Enabled = itemType == EquipItemUse.WornSlot;
        qualityImg.Touchable = itemType == EquipItemUse.WornSlot;
        RefrshItemShow();
        CheckRedPoint();
    }

    public void RefrshItemShow() {
        if (data is null) return;
        Show(data, marks: itemType != EquipItemUse.Detail);
        lvText?.Value = EquipLooks.LevelLine(data);
    }

    public void CheckRedPoint() => redPointGO.Active = itemType == EquipItemUse.WornSlot && data is not null && CanGrow(data);

    [Operation]
    public void ShowDetail() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (data is not null) EquipItemDetailPanel.ShowWorn(data);
    }

    private static bool CanGrow(EquipData piece) =>
        UpgradePrice.IsAffordable(piece) || (piece.StaticInfo.quality == EquipInfo.Gold && EquipManager.instance.HasBreakMaterials(piece));

    /// <summary>A piece that is gone keeps its last picture.</summary>
    private void Refresh(Action show) {
        data = data is null ? null : EquipManager.instance.GetEquipDataByID(data.uuid);
        if (data is not null) show();
    }
}
