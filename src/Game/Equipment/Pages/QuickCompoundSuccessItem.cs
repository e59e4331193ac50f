namespace Lanternwood.Game;

/// <summary>A merged piece before and after.</summary>
public sealed class QuickCompoundSuccessItem : Component {
    [Authored] public EquipItem mainEquipItem = null!, compountEquipItem = null!;
    [Authored] public Text pieceName = null!;

    public void Init(EquipData mainData, EquipData compountDate) {
        mainEquipItem.Init(mainData, EquipItemUse.Icon);
        compountEquipItem.Init(compountDate, EquipItemUse.Icon);
        pieceName.Value = compountDate.Name;
    }
}
