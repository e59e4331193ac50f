namespace Lanternwood.Game;

/// <summary>Dismantles pieces into scrolls and coins.</summary>
public sealed class EquipResolve : EquipListPage {
    private const float ShowLength = 1.2f;

    public static EquipResolve? instance { get => field.OrNone(); private set; }

    [Authored] public Animator ani = null!;
    [Authored] public Template item = null!;
    [Authored] public Node itemContent = null!;
    [Authored] public Button resolveBtn = null!, closeBtn = null!;
    /// <summary>The last picks, floating over the cauldron.</summary>
    [Authored] public List<EquipItem> pickIcons = [];
    /// <summary>Switched off while the show runs.</summary>
    [Authored] public Group controls = null!;
    public readonly List<EquipPackageItem> selectResolveItems = [];

    protected override void OnCreated() {
        base.OnCreated();
        instance = this;
    }

    public void Init() => RefreshItem();

    public void SelectItem(int idx) {
        selectResolveItems.Add(equipPackageItems[idx]);
        equipPackageItems[idx].Select();
        CheckResoulveBtn();
    }

    public void NoSelectItem(int idx) {
        selectResolveItems.Remove(equipPackageItems[idx]);
        equipPackageItems[idx].NoSelect();
        CheckResoulveBtn();
    }

    public void CheckResoulveBtn() {
        resolveBtn.Node.Active = selectResolveItems.Count > 0;
        if (controls.Interactable) ShowPicks();
    }

    [Operation]
    public void Solve() {
        ExTools.ButtonSound("Sound/sound_btn");
        EquipData[] pieces = [.. selectResolveItems.Select(static cell => cell.Piece)];
        var precious = pieces.Where(static piece => piece.IsGrown || piece.isEquip || piece.StaticInfo.quality == EquipInfo.Gold);
        EquipFeedback.UseUp([.. precious], "UI_分解界面_确认", "UI_分解界面_标题", () => Dismantle(pieces));
    }

    private void Dismantle(EquipData[] pieces) {
        var refund = Manager.EquipRestitution(pieces, haveRecovery: true);
        Manager.RemoveEquip(pieces, isSave: true);
        SetShowRunning(isRunning: true);
        ani.SetTrigger("PlayerResolveAni");
        Tween.Sequence(Node).Unscaled().Wait(ShowLength).Call(() => {
            SetShowRunning(isRunning: false);
            ShowPicks();
            if (refund.Count > 0) MusicManager.PlaySound("Sound/宝石合成成功");
            EquipFeedback.ShowRefund(refund);
        });
    }

    /// <summary>Called by the animation when the pieces land in the cauldron.</summary>
    [Operation] public void SplashSound() => MusicManager.PlaySound("Sound/宝石合成中");

    protected override void Rebuild() {
        selectResolveItems.Clear();
        equipPackageItems = Cells.Show(itemContent, item, EquipListKind.Dismantle, Manager.GetEquipPackageInfo(excludeLock: true), Toggle);
        CheckResoulveBtn();
    }

    private void Toggle(int idx) {
        if (equipPackageItems[idx].state == EquipState.Select) NoSelectItem(idx);
        else SelectItem(idx);
    }

    private void SetShowRunning(bool isRunning) {
        closeBtn.Node.Active = !isRunning;
        controls.Interactable = !isRunning;
    }

    private void ShowPicks() {
        int count = selectResolveItems.Count, places = pickIcons.Count;
        for (int i = 0; i < places; i++) pickIcons[i].Node.Active = i < count;
        // One too many takes the oldest one's place: in a row that moves up, all would change.
        for (int i = Math.Max(count - places, 0); i < count; i++) pickIcons[i % places].Init(selectResolveItems[i].Piece, EquipItemUse.Icon);
    }
}
