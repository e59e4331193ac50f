namespace Lanternwood.Game;

/// <summary>The menu's hero page. It shows no hero yet.</summary>
public sealed class RoleDetail : Component {
    public void ShowSkill() { }

    public static RoleDetail? instance => Node.FirstInScene<RoleDetail>();

    [Authored] public EquipPackage equipPackage = null!;
    [Authored] public UserPackagePanel packageGO = null!;

    public void ShowPropertyChangeEffect(Dictionary<EquipType, int> changes) { }
    public void OpenEquipBreak(EquipData piece) => UIManager.Instance.Push<EquipBreak>(UIPanelType.EQUIP_BREAK_PANEL)?.Init(piece);
    public void HidePackage() => packageGO.PanelAni(show: false, () => packageGO.Node.Active = false);
}
