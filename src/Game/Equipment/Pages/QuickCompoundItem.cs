namespace Lanternwood.Game;

/// <summary>One merge that the quick merge proposes.</summary>
public sealed class QuickCompoundItem : Component {
    [Authored] public Toggle toggle = null!;
    [Authored] public EquipItem mainEquipItem = null!, compoundEquipItem = null!;
    [Authored] public List<EquipItem> otherEquipItem = [];
    private EquipData[] triple = [];

    /// <summary>A preview that is never owned; null if the table has no next quality.</summary>
    public EquipData? Expected { get; private set; }

    /// <summary>Keeps the worn piece, or else the first of the highest level, and consumes the first two of the others.</summary>
    public void Init(List<EquipData> equipDatas) {
        var kept = equipDatas.Find(static piece => piece.isEquip) ?? equipDatas.MaxBy(static piece => piece.lv)!;
        triple = [kept, .. equipDatas.Where(piece => piece != kept).Take(EquipManager.MergeCount - 1)];
        mainEquipItem.Init(kept, EquipItemUse.Icon);
        foreach (var (icon, piece) in otherEquipItem.Zip(triple.Skip(1))) icon.Init(piece, EquipItemUse.Icon);
        var row = kept.StaticInfo;
        Expected = EquipManager.instance.GetEquipData(row.type, row.quality + 1, unlessEntry: false, row.lv);
        Expected?.Lv = kept.lv;
        if (Expected is not null) compoundEquipItem.Init(Expected, EquipItemUse.Icon);
        toggle.Set(true, notify: false);
    }

    /// <summary>The kept piece and the two consumed ones.</summary>
    public EquipData[] Compound() => triple;

    [Operation] public void ToggleValueChangedSound() => ExTools.ButtonSound("Sound/sound_btn");
}
