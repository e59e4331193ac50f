namespace Lanternwood.Bot;

/// <summary>The ways from the menu to the equipment pages.</summary>
public static class EquipmentPages {
    public static void OpenBag(this Screen screen) => Page<UserPackagePanel>().PanelAni(show: true);
    public static void OpenMerge(this Screen screen) => Page<EquipCompound>().Init();
    public static void OpenDismantle(this Screen screen) => Page<EquipResolve>().Init();
    public static void OpenChooser(this Screen screen, EquipPart part) => Page<EquipPackage>().Init(ChooserMode.Replace, EquipManager.instance.GetWorn(part), part);

    private static T Page<T>() where T : class => Templates.Load("Prefab/Equipment/" + typeof(T).Name)!.Make(Node.Named("mUIRootUITransform") ?? UIManager.Instance.Node.Find("x") ?? Node.Named("mUIRootUITransform")).Get<T>()!;
}
