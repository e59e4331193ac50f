namespace Lanternwood.Game;

/// <summary>One tab of the menu: selected or not, locked or not, and with a red mark while its page has news.</summary>
public sealed class BottomBtn : Component {
    private const float UnlockTime = 0.5f, SelectedScale = 1.25f, GrowTime = 0.2f;
    private static readonly Vector2 iconSelected = new(0, 97), iconNormal = new(0, 85), titleSelected = new(0, 70);

    [Authored] public Image icon = null!;
    [Authored] public Text title = null!;
    /// <summary>What the lock replaces.</summary>
    [Authored] public Node ItemGO = null!;
    [Authored] public MenuPage idx;
    [Authored] public Image lockImg = null!;
    /// <summary>The point comes with a wiggling icon; the dot is decided anew in every frame.</summary>
    [Authored] public Node redPoint = null!, redPoint_red = null!;
    /// <summary>Disabled while the tab is selected, not interactable while it is locked.</summary>
    public Button button = null!;

    private Tween seq;

    protected override void OnCreated() {
        button = Get<Button>()!;
        title.Key = idx switch {
            MenuPage.Shop => "UI_主界面_商店",
            MenuPage.Heroes => "UI_主界面_角色",
            MenuPage.Chapters => "UI_主界面_章节",
            MenuPage.MopUp => "UI_幻境界面_标题",
            MenuPage.Settings => "UI_主界面_设置",
            _ => "",
        };
        redPoint.Active = redPoint_red.Active = false;
    }

    protected override void OnStart() {
        ResetRedPoint();
        if (idx == MenuPage.Heroes) this.AddEventListener(ProfileEvents.NewHeroes, _ => ResetRoleRedPoint());
        if (idx != MenuPage.MopUp) return;
        foreach (string name in (string[])[ProfileEvents.Coins, ProfileEvents.Talents, ProfileEvents.AccountLevel])
            this.AddEventListener(name, _ => ResetTalentRedPoint());
    }

    protected override void OnFrame() {
        if (MainUI.instance is not { } menu) return;
        if (idx == MenuPage.Shop) SetRedPointShow(menu.currentPageId != idx && menu.shopPanel.HasFreeBox);
        else if (idx == MenuPage.MopUp) SetRedPointShow(menu.currentPageId != idx && menu.fairylandPanel.IsHaveRedPoint());
    }

    [Operation]
    public void SelectBtn() {
        ExTools.QuickButtonAni();
        MainUI.instance!.SelectBottomBtn(idx);
        if (idx == MenuPage.Shop) MainUI.instance.shopPanel.isEnterShop = true;
        else if (idx == MenuPage.Settings) SettingPanel.lastInstance?.ResetBtnRateHeight();
    }

    public void Select() => Show(isSelected: true);
    public void NoSelect() => Show(isSelected: false);

    private void Show(bool isSelected) {
        button.Enabled = !isSelected;
        icon.Node.Rect!.AnchoredPosition = isSelected ? iconSelected : iconNormal;
        title.Node.Rect!.AnchoredPosition = titleSelected;
        title.Node.Active = isSelected;
        Tweens.Kill(icon);
        Tween.Scale(icon.Node, isSelected ? SelectedScale : 1, GrowTime).For(icon).Ease(Ease.OutBack).Unscaled();
        ResetRedPoint();
    }

    public void IsLock(bool islock) {
        lockImg.Node.Active = islock;
        button.Interactable = !islock;
        ItemGO.Active = !islock;
    }

    public void UnlockAni() {
        ItemGO.Active = true;
        seq.Kill();
        seq = Tween.Sequence(this)
            .Append(Tween.ShakeRotation(lockImg.Node, UnlockTime, new(0, 0, 90)))
            .Insert(0, Tween.Alpha(lockImg, 0, UnlockTime))
            .OnComplete(() => IsLock(false));
    }

    private void ResetRedPoint() {
        if (idx == MenuPage.Heroes) ResetRoleRedPoint();
        else if (idx == MenuPage.MopUp) ResetTalentRedPoint();
    }

    public void ResetRoleRedPoint() {
        redPoint.Active = UserDataManager.instance.RoleRedPoint(noEvent: true) > 0 || SkillManager.instance.HaveNewSkill();
        RotateAni(redPoint.Active && button.Enabled);
    }

    public void ResetTalentRedPoint() {
        redPoint.Active = false;
        RotateAni(isPlay: false);
    }

    public void RotateAni(bool isPlay) {
        Wiggle.Stop(icon.Node);
        if (isPlay) Wiggle.Start(icon.Node);
    }

    public void SetRedPointShow(bool show) {
        if (redPoint_red.Active != show) redPoint_red.Active = show;
    }
}
