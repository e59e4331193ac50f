namespace Lanternwood.Game;

/// <summary>A compare card of the chooser.</summary>
public sealed class EquipPackageDetailItem : Component {
    [Authored] public Text entryTxt = null!, question = null!, txt_equipLv = null!;
    [Authored] public Node equipGO = null!, entryEffectListGO = null!;
    [Authored] public EquipItem equipItem = null!;
    [Authored] public EntryList entryEffectList = null!;
    public EquipData? data;

    /// <summary>Null shows a question mark.</summary>
    public void UpdateInfo(EquipData? equipData) {
        data = equipData;
        question.Node.Active = data is null;
        equipGO.Active = data is { isEquip: true };
        foreach (var part in (Node[])[equipItem.Node, entryEffectListGO, entryTxt.Node, txt_equipLv.Node]) part.Active = data is not null;
        if (data is null) return;
        equipItem.Init(data, EquipItemUse.Icon);
        entryEffectList.Show(data);
        txt_equipLv.Value = EquipLooks.TierLine(data);
    }
}
