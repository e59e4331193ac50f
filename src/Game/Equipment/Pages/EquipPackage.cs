namespace Lanternwood.Game;

/// <summary>Chooses the piece for one slot, beside the one that is worn there.</summary>
public sealed class EquipPackage : EquipListPage {
    [Authored] public Text replaceTxt = null!, tipTxt = null!;
    [Authored] public Button selectBtn = null!;
    /// <summary>Left and right.</summary>
    [Authored] public List<EquipPackageDetailItem> equipPackageDetailItems = [];
    [Authored] public Node arrow = null!, itemContent = null!;
    [Authored] public Template item = null!;
    public ChooserMode type;
    public EquipPart equipPart;
    public EquipData? curEquipData, selectEquipData;

    private bool Replaces => type == ChooserMode.Replace;

    public void Init(ChooserMode type, EquipData? curEquipData, EquipPart equipPart) {
        this.type = type;
        this.equipPart = equipPart;
        this.curEquipData = curEquipData;
        selectEquipData = null;
        arrow.Active = Replaces;
        selectBtn.Node.Active = false;
        replaceTxt.Value = (Replaces ? "UI_宝石替换界面_标题" : "UI_宝石装备界面_标题").ToText(PartName(equipPart));
        tipTxt.Value = "UI_宝石替换界面_文字".ToText(PartName(equipPart));
        equipPackageDetailItems[0].UpdateInfo(Replaces ? curEquipData : null);
        equipPackageDetailItems[1].UpdateInfo(null);
        equipPackageDetailItems[1].Node.Active = Replaces;
        RefreshItem();
    }

    public void SelectItem(int idx) {
        foreach (var cell in equipPackageItems) cell.NoSelect();
        selectEquipData = equipPackageItems[idx].Piece;
        if (UserDataManager.instance.AccountInfo.Value.accountLv >= selectEquipData.StaticInfo.lv) equipPackageItems[idx].Select();
        equipPackageDetailItems[Replaces ? 1 : 0].UpdateInfo(selectEquipData);
        selectBtn.Node.Active = true;
    }

    [Operation]
    public void EquipItem() {
        if (selectEquipData is not null) RoleDetail.instance?.ShowPropertyChangeEffect(Manager.Equip(selectEquipData, isSave: true));
        Close();
    }

    protected override void Rebuild() =>
        equipPackageItems = Cells.Show(itemContent, item, EquipListKind.Chooser,
            Manager.GetEquipPackageInfo(equipPart, excludeLock: false), SelectItem);

    private static string PartName(EquipPart part) => part switch {
        EquipPart.攻击部位1 => "UI_宝石替换界面_力量".ToText(),
        EquipPart.攻击部位2 or EquipPart.攻击部位3 => "UI_宝石替换界面_攻击".ToText(),
        EquipPart.防御部位1 => "UI_宝石替换界面_生命".ToText(),
        EquipPart.防御部位2 or EquipPart.防御部位3 => "UI_宝石替换界面_防御".ToText(),
        _ => "",
    };
}
