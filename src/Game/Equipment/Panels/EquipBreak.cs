namespace Lanternwood.Game;

/// <summary>A gold piece eats others of its slot and class, and gains ten levels of room and stronger entries.</summary>
public sealed class EquipBreak : BasePanel {
    private const float LightFlight = 0.3f, ShowLength = 0.6f;
    private const float TriangleSlotSize = 100;
    private static readonly Vector2[] triangle = [new(0, 70), new(-70, -62), new(70, -62)];

    [Authored] public Animator ani = null!;
    [Authored] public Template item = null!;
    [Authored] public Node itemContent = null!, mainLight = null!;
    [Authored] public Button breakBtn = null!;
    [Authored] public GridLayout itemGridLayoutGroup = null!;
    [Authored] public EquipPackageItem mainEquipItem = null!;
    /// <summary>The material slots, each inside a frame.</summary>
    [Authored] public List<EquipPackageItem> auxiliaryEquipItems = [];
    [Authored] public List<Node> lineGOList = [], lightList = [];
    [Authored] public Text curLv = null!, nextLv = null!, needCostNumTxt = null!;
    [Authored] public EntryList entryEffectList = null!;
    /// <summary>Switched off while the show runs.</summary>
    [Authored] public Group controls = null!;
    public EquipData? data;
    public EquipmentBreakInfo equipmentBreakInfo = new();
    public List<EquipPackageItem> equipPackageItems = [];
    /// <summary>The candidate picked into each slot.</summary>
    public EquipPackageItem?[] SelectEquipPackageItem = [];
    public Vector3 lightFlyPos;
    public int needCostNum;
    private bool isStale;

    private static EquipManager Manager => EquipManager.instance;
    private bool IsFull => SelectEquipPackageItem.All(static pick => pick is not null);
    private bool CanPay => UserDataManager.instance.CoinValue >= needCostNum;

    protected override void OnCreated() {
        base.OnCreated();
        this.AddEventListener(EquipManager.ChangeEvent, _ => isStale = true);
        this.AddEventListener(ProfileEvents.Coins, _ => needCostNumTxt.Color = EquipLooks.PriceColor(CanPay));
        lightFlyPos = mainLight.Position;
    }

    protected override void OnLate() {
        if (isStale) RefreshItem();
    }

    public override void ScaleAnimOpen() => UIManager.Instance.CheckGamePause();
    public override void CloseAni() => SetPanelActive(false);

    public void Init(EquipData data) {
        if (Manager.GetBrekInfo(data.breakNum) is not { } price || price.items > auxiliaryEquipItems.Count) {
            Log.Error($"break-through {data.breakNum + 1} has no row that the panel can show");
            Close();
            return;
        }
        this.data = data;
        equipmentBreakInfo = price;
        controls.Interactable = true;
        foreach (var light in lightList) light.Active = false;
        curLv.Value = $"{"UI_突破_最大等级".ToText()}  {data.lv}/{Manager.GetEquipMaxLv(data)}";
        nextLv.Value = $"{data.lv}/{Manager.GetEquipMaxLv(data.StaticInfo.quality, data.breakNum + 1)}";
        needCostNum = price.golds;
        needCostNumTxt.Value = "X" + needCostNum;
        needCostNumTxt.Color = EquipLooks.PriceColor(CanPay);
        mainEquipItem.Init(EquipListKind.Pick, data);
        mainEquipItem.selectBtn.Interactable = false;
        RefreshEntryItem();
        RefreshEquipShow(price.items);
        RefreshItem();
    }

    public void RefreshEntryItem() => entryEffectList.ShowBreakPreview(data!);

    /// <summary>Lays out so many empty slots.</summary>
    public void RefreshEquipShow(int num) {
        for (int i = 0; i < lineGOList.Count; i++) lineGOList[i].Active = i + 1 == num;
        itemGridLayoutGroup.Enabled = num != triangle.Length;
        for (int i = 0; i < auxiliaryEquipItems.Count; i++) {
            var frame = auxiliaryEquipItems[i].Node.Parent!;
            frame.Active = i < num;
            if (num != triangle.Length || i >= num) continue;
            frame.Rect!.AnchorMin = frame.Rect.AnchorMax = new(0.5f);
            frame.Rect.Size = new(TriangleSlotSize);
            frame.LocalPosition = new(triangle[i], 0);
        }
    }

    /// <summary>Lists the candidates anew and empties the slots.</summary>
    public void RefreshItem() {
        isStale = false;
        if (data is null) return;
        var row = data.StaticInfo;
        var candidates = Manager.GetEquipPackageInfo(row.parts, row.lv, excludeLock: true, row.quality);
        candidates.Remove(data);
        equipPackageItems = Cells.Show(itemContent, item, EquipListKind.Pick, candidates, SelectItem);
        SelectEquipPackageItem = new EquipPackageItem?[equipmentBreakInfo.items];
        foreach (var slot in auxiliaryEquipItems) slot.Node.Active = false;
        CheckResoulveBtn();
    }

    public void SelectItem(int idx) {
        var cell = equipPackageItems[idx];
        int slot = Array.IndexOf(SelectEquipPackageItem, null);
        if (slot < 0 || SelectEquipPackageItem.Contains(cell)) return;
        SelectEquipPackageItem[slot] = cell;
        auxiliaryEquipItems[slot].Node.Active = true;
        auxiliaryEquipItems[slot].Init(EquipListKind.Pick, cell.Piece, selectFunc: () => NoSelectItem(slot));
        RefrshSelectState();
        CheckResoulveBtn();
    }

    /// <param name="idx">The slot.</param>
    public void NoSelectItem(int idx) {
        SelectEquipPackageItem[idx] = null;
        auxiliaryEquipItems[idx].Node.Active = false;
        RefrshSelectState();
        CheckResoulveBtn();
    }

    public void RefrshSelectState() {
        foreach (var cell in equipPackageItems) {
            bool picked = SelectEquipPackageItem.Contains(cell);
            cell.canSelect = picked || !IsFull;
            cell.SetState(picked ? EquipState.Select : EquipState.None);
        }
    }

    public void CheckResoulveBtn() => breakBtn.Node.Active = IsFull;

    [Operation]
    public void Break() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (data is not { } piece || !IsFull) return;
        if (!CanPay) {
            EquipFeedback.Tip("UI_飘分提示_金币不足");
            AlertPanel_MiniShop.Open(MiniShopPage.Coins);
            return;
        }
        EquipData[] materials = [.. SelectEquipPackageItem.Select(static pick => pick!.Piece)];
        var precious = materials.Where(static material => material.IsGrown || material.isEquip);
        EquipFeedback.UseUp([.. precious], "UI_材料_确认", "UI_突破_标题", () => BreakThrough(piece, materials));
    }

    private void BreakThrough(EquipData piece, EquipData[] materials) {
        UserDataManager.instance.AddCoin(-needCostNum, playAnim: false);
        Manager.EquipBreak(piece, materials);
        // Granted now and shown later, so that leaving during the show loses nothing.
        var refund = Manager.EquipRestitution(materials, haveRecovery: false);
        controls.Interactable = false;
        Tweens.Kill(Node);
        FlyLights(materials.Length);
        MusicManager.PlaySound("Sound/宝石合成中");
        Tween.Sequence(Node).Unscaled()
            .Wait(materials.Length >= 2 ? LightFlight : 0)
            .Call(() => ani.SetTrigger("EquipBreakAni"))
            .Wait(ShowLength)
            .Call(() => EndShow(piece, refund));
    }

    [Operation]
    public void ClosePanel() {
        Close();
        ExTools.ButtonSound("Sound/sound_btn_return");
    }

    private void FlyLights(int count) {
        for (int i = 0; i < lightList.Count; i++) {
            var light = lightList[i];
            light.Active = i < count;
            if (!light.Active) continue;
            light.Position = auxiliaryEquipItems[i].Node.Position;
            Tween.Position(light, lightFlyPos, LightFlight).Ease(Ease.InQuad).Unscaled().OnComplete(() => light.Active = false);
        }
    }

    private void EndShow(EquipData piece, List<BoxUnit> refund) {
        MusicManager.PlaySound("Sound/宝石合成成功");
        if (piece.breakNum < Manager.GetMaxBreakNum()) Init(piece);
        else Close();
        EquipItemDetailPanel.ShowResult(piece, refund);
    }
}
