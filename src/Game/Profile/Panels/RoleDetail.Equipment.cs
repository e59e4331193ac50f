namespace Lanternwood.Game;

// The six worn slots, and the ways to the bag and the other equipment screens.
partial class RoleDetail {
    private const int SlotItemChild = 2;
    private const float TipSpacing = 50;
    private static readonly Color gainColor = Color.Parse("#6CF05A"), lossColor = Color.Parse("#FF5A4E");

    [Authored] public Node equipRedPointGO = null!, compoundRedPointGO = null!, quickEquipRedPointGO = null!, packRedPointGO = null!;
    [Authored] public Button compoundBtn = null!, quickEquipBtn = null!;
    /// <summary>In the order of <see cref="EquipPart"/>.</summary>
    [Authored] public List<Node> equipItemList = [];
    [Authored] public Node packageGO = null!;
    [Authored] public EquipPackage equipPackage = null!;
    [Authored] public EquipCompound equipCompound = null!;
    [Authored] public EquipResolve equipResolve = null!;

    private bool isEquipmentStale;

    private static EquipManager Equipment => EquipManager.instance;

    private void ListenToEquipment() {
        // A pack of pieces sends one event for each, so the screen catches up once a frame.
        Node.AddEventListener(EquipManager.ChangeEvent, _ => isEquipmentStale = true);
        Node.AddEventListener(ProfileEvents.Scrolls, _ => isEquipmentStale = true, order: 2);
        // Coins decide whether a piece can be upgraded and a talent learned.
        Node.AddEventListener(ProfileEvents.Coins, _ => isEquipmentStale = true);
    }

    protected override void OnLate() {
        if (isEquipmentStale) RefreshEquipment();
    }

    private void RefreshEquipment() {
        isEquipmentStale = false;
        for (int i = 0; i < equipItemList.Count; i++) ShowSlot(i, Equipment.GetWorn((EquipPart)(i + 1)));
        Equipment.RecordWornSlots();
        GetRoleDataliInfo(playerRole, haveAni: false);
        quickEquipRedPointGO.Active = Equipment.CanQuickEquip();
        compoundRedPointGO.Active = Equipment.CheckCanCompound();
        packRedPointGO.Active = compoundRedPointGO.Active;
        CheckEquipRedPoint();
        CheckTalentRedPoint();
    }

    private void ShowSlot(int index, EquipData? piece) {
        var item = ItemIn(equipItemList[index]);
        item.Node.Active = piece is not null;
        if (piece is not null) item.Init(piece, EquipItemUse.WornSlot);
        equipItemList[index].Get<Button>()!.Interactable = piece is null;
    }

    private static EquipItem ItemIn(Node slot) => slot.Children[SlotItemChild].Get<EquipItem>()!;

    private void CheckEquipRedPoint() {
        bool canUpgrade = equipItemList.Select(ItemIn).Any(static item => item.Node.Active && item.redPointGO.Active);
        equipRedPointGO.Active = curPanelType != HeroPage.Equipment && (canUpgrade || compoundRedPointGO.Active || quickEquipRedPointGO.Active);
    }

    /// <summary>Floats one line for each attribute that changed.</summary>
    public void ShowPropertyChangeEffect(Dictionary<EquipType, int> changes) {
        float height = TipSpacing;
        foreach (var (type, change) in changes.Where(static c => c.Value != 0)) {
            string words = $"equip_property_{(int)type}".ToText($"{change:+0;-0}");
            ShowChange(words, isGain: change > 0, height);
            height += TipSpacing;
        }
    }

    public static void ShowChange(string words, bool isGain, float height = TipSpacing) =>
        UIManager.Instance.ShowTip(words, TipStyle.Plain, height)?.Color = isGain ? gainColor : lossColor;

    public void OpenEquipBreak(EquipData piece) => UIManager.Instance.Push<EquipBreak>(UIPanelType.EQUIP_BREAK_PANEL)?.Init(piece);

    [Operation]
    public void QuickEquip() {
        ExTools.ButtonSound("Sound/sound_btn");
        var changes = Equipment.QuickEquip();
        if (changes.Values.Any(static change => change > 0)) {
            ShowPropertyChangeEffect(changes);
            MusicManager.PlaySound("Sound/宝石装备");
        }
        else UIManager.Instance.ShowTip("UI_宝石界面_飘分_一键装备".ToText());
        RefreshEquipment();
    }

    /// <summary>Chooses a piece for an empty slot.</summary>
    [Operation]
    public void ShowPackage(EquipPart idx) {
        ExTools.ButtonSound("Sound/sound_btn");
        equipPackage.Node.Active = true;
        equipPackage.Init(ChooserMode.Equip, curEquipData: null, idx);
    }

    [Operation]
    public void ShowPackage() {
        ExTools.ButtonSound("Sound/sound_btn");
        packageGO.Active = true;
        packageGO.Get<UserPackagePanel>()!.PanelAni(show: true);
    }

    [Operation]
    public void HidePackage() {
        ExTools.ButtonSound("Sound/sound_btn");
        packageGO.Get<UserPackagePanel>()!.PanelAni(show: false, () => packageGO.Active = false);
    }

    [Operation]
    public void OpenEquipCompound() {
        ExTools.ButtonSound("Sound/sound_btn");
        equipCompound.Node.Active = true;
        equipCompound.Init();
    }

    [Operation]
    public void OpenEquipResolve() {
        ExTools.ButtonSound("Sound/sound_btn");
        equipResolve.Node.Active = true;
        equipResolve.Init();
    }
}
