namespace Lanternwood.Game;

/// <summary>Grants the props that a room gives. It has no pages to show them on yet.</summary>
public sealed class GetPropPanel : BasePanel {
    public void GetPropItemList(List<Prop_Item> prop_Items) {
        foreach (var prop in prop_Items) PropManager.instance.AddProp(prop, true, true);
        UIManager.Instance.BackToLastPanel();
    }
}
