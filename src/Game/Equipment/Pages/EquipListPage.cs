namespace Lanternwood.Game;

/// <summary>
/// A page of the hero screen that lists pieces. However many changes a frame brings, it rebuilds its list once, and only while it is shown.
/// </summary>
public abstract class EquipListPage : Component {
    public List<EquipPackageItem> equipPackageItems = [];
    private bool isStale = true;

    protected static EquipManager Manager => EquipManager.instance;

    protected override void OnCreated() => this.AddEventListener(EquipManager.ChangeEvent, _ => isStale = true);

    protected override void OnLate() {
        if (isStale) RefreshItem();
    }

    public void RefreshItem() {
        isStale = false;
        Rebuild();
    }

    [Operation]
    public void Close() {
        ExTools.ButtonSound("Sound/sound_btn_return");
        Node.Active = false;
    }

    protected abstract void Rebuild();
}
