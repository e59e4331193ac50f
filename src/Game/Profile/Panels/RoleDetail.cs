namespace Lanternwood.Game;

/// <summary>The screen of one hero: buy or choose it, see its figures and skills, dress it, and let it grow.</summary>
public sealed partial class RoleDetail : HeroScreen {
    private const float BobbyScale = 1.2f, FadeTime = 0.1f, PageTime = 0.2f, FarPageScale = 0.6f;

    public static RoleDetail? instance { get => field.OrNone(); private set; }

    [Authored] public Node skillRedPointGO = null!, roleAttributePointGO = null!, talentRedPointGO = null!, roleGrowUpRedPointGO = null!;
    [Authored] public TalentPage talentPage = null!;
    [Authored] public Text lvTxt = null!, hpTxt = null!, atkTxt = null!;
    [Authored] public Text defTxt = null!, txtRoleDes = null!, text_roleName = null!, buyCostNumTxt = null!;
    [Authored] public Slider lvSlider = null!;
    [Authored] public Node talentBtn = null!;
    [Authored] public Button leftBtn = null!, rightBtn = null!, selectBtn = null!, buyBtn = null!;
    /// <summary>The tabs.</summary>
    [Authored] public Button equipBtn = null!, skillBtn = null!, roleAttBtn = null!;
    /// <summary>The pages; equipment and attributes share one, with a lower half each.</summary>
    [Authored] public Node skillGO = null!, equipGO = null!, detailBtnBg = null!, roleAttributeBg = null!;
    [Authored] public Node exclusiveGO = null!;
    [Authored] public Image exclusiveImg = null!;
    /// <summary>Above the figure stands the hero's level, or on the attribute page its growth level.</summary>
    [Authored] public Node roleLvGO = null!, rolePrGo = null!;
    [Authored] public Text prTxt = null!, roleLvUpNum = null!;
    /// <summary>What a growth level adds to health, attack and defence, and the copies that float up.</summary>
    [Authored] public List<Text> roloAttributeAddTxts = [], animTexts = [];
    [Authored] public Button roleUp = null!;

    /// <summary>The owned heroes, and the shown one's place among them or -1.</summary>
    public List<PlayerRole> playerRoleLists = [];
    public int curRoleIdx;
    public RoleState state;
    private HeroPage curPanelType;

    private static RoleAttributeUpManager Growth => RoleAttributeUpManager.instance;
    private bool IsOwned => state != RoleState.Locked;
    // Whoever thinks of buying a hero sees all that it can learn.
    protected override bool ShowsLocks => IsOwned;

    protected override void OnCreated() {
        instance = this;
        talentPage.onClose.Add(CheckTalentRedPoint);
        // The page may be closed while its reel still turns.
        Node.AddEventListener(ProfileEvents.Talents, _ => CheckTalentRedPoint());
        ListenToEquipment();
    }

    protected override void OnEnabled() {
        RefreshState();
        GetRoleDataliInfo(playerRole, haveAni: false);
        buyCostNumTxt.Value = $"{RoleDataInfo.Of(playerRole)?.Price}";
        packageGO.Active = false;
        skillRedPointGO.Active = MarkSkillsSeen();
        // The screen may have been left before the growth animation ended.
        roleUp.Interactable = true;
        PlayOpening();
        RefreshStepButtons();
        RefreshEquipment();
        SwitchPage(RefreshTabs(), haveAni: false);
    }

    protected override Tween Close() {
        MainUI.instance?.HideUpBottom(false);
        return base.Close().Unscaled();
    }

    private void RefreshState() {
        playerRoleLists = Profile.GetAllUnlockRole().InDisplayOrder();
        curRoleIdx = playerRoleLists.IndexOf(playerRole);
        state = DynamicRoleState.Of(playerRole)?.state ?? RoleState.Locked;
        buyBtn.Node.Active = !IsOwned;
        selectBtn.Node.Active = IsOwned;
        ShowSkill();
    }

    public void GetRoleDataliInfo(PlayerRole hero, bool haveAni) {
        curRoleIdx = playerRoleLists.IndexOf(hero);
        Profile.SeeRole(hero);
        exclusiveGO.Active = Profile.HaveExclusiveProp(hero);
        if (exclusiveGO.Active) exclusiveImg.Picture = CardKind.Prop.Icon((int)hero.ExclusiveProp());
        ShowFigure(hero, haveAni);
        text_roleName.Value = hero.Name();
        txtRoleDes.Value = hero.Description();
        var role = Profile.GetRole(hero);
        lvSlider.ShowExp(role);
        lvTxt.Value = role.roleLv >= UserDataManager.MaxRoleLv ? "UI_角色界面_满级".ToText() : $"{role.roleLv}";
        ShowGrowth(hero);
        var stats = HeroStats.Of(hero);
        hpTxt.Value = $"{stats.Health}";
        atkTxt.Value = $"{stats.Attack}";
        defTxt.Value = $"{stats.Defence}";
    }

    private void ShowFigure(PlayerRole hero, bool haveAni) {
        roleList.ShowOnly(hero);
        var figure = roleList[(int)hero - 1];
        float scale = hero == PlayerRole.Bobby ? BobbyScale : 1;
        Tweens.Kill(figure);
        figure.LocalScale = new(haveAni ? scale * 1.2f : scale);
        if (!haveAni) return;
        Tween.Scale(figure, scale, 0.2f).Ease(Ease.InQuad).Unscaled();
        exclusiveImg.Node.LocalScale = new(0.7f);
        Tween.Scale(exclusiveImg.Node, 1, 0.3f).Ease(Ease.OutBack).Unscaled();
    }

    private void ShowGrowth(PlayerRole hero) {
        var row = RoleDataInfo.Of(hero)!;
        int[] gains = [row.hpUp, row.atkUp, row.defUp];
        for (int i = 0; i < gains.Length; i++) {
            roloAttributeAddTxts[i].Value = $"+{gains[i]}";
            animTexts[i].Value = $"+{gains[i]}";
        }
        int price = Growth.NextPrice(hero);
        int medals = Profile.UserItemNum(ItemType.勋章);
        prTxt.Value = $"{Growth.GetRoleGropUpLv(hero)}";
        roleLvUpNum.Value = $"{price}/{medals}";
        roleLvUpNum.Color = EquipLooks.PriceColor(canPay: medals >= price);
        bool isFullyGrown = Growth.IsFullyGrown(hero);
        roleUp.Text = (isFullyGrown ? "UI_角色界面_满级" : "UI_角色成长_升級").ToText();
        roleUp.Get<Image>()!.Picture = Pictures.Load(isFullyGrown ? "UIFrame/ButtonNight" : "UIFrame/ButtonGreen");
        roleGrowUpRedPointGO.Active = Growth.CanGrow(hero);
        CheckAttributeRedPoint();
    }

    private void RefreshStepButtons() {
        leftBtn.Node.Active = IsOwned && curRoleIdx > 0;
        rightBtn.Node.Active = IsOwned && curRoleIdx < playerRoleLists.Count - 1;
        talentBtn.Active = Profile.openTalent;
    }

    /// <summary>Returns the page to start on.</summary>
    private HeroPage RefreshTabs() {
        bool hasEquipment = IsOwned && Profile.GetEquipCount.Value > 0;
        equipBtn.Node.Active = hasEquipment;
        roleAttBtn.Node.Active = hasEquipment;
        return hasEquipment ? HeroPage.Equipment : HeroPage.Skills;
    }

    public void SwitchPage(HeroPage type, bool haveAni) {
        curPanelType = type;
        ShowTab(equipBtn, isOpen: type == HeroPage.Equipment);
        ShowTab(skillBtn, isOpen: type == HeroPage.Skills);
        ShowTab(roleAttBtn, isOpen: type == HeroPage.Attributes);
        bool isGrowth = type == HeroPage.Attributes;
        roleAttributeBg.Active = isGrowth;
        rolePrGo.Active = isGrowth;
        foreach (var gain in roloAttributeAddTxts) gain.Node.Active = isGrowth;
        detailBtnBg.Active = !isGrowth;
        roleLvGO.Active = !isGrowth;
        compoundBtn.Node.Active = type == HeroPage.Equipment;
        quickEquipBtn.Node.Active = type == HeroPage.Equipment;

        if (type == HeroPage.Equipment && haveAni) RefreshInfo(haveAni: false);
        if (type == HeroPage.Skills) skillRedPointGO.Active = false;
        CheckEquipRedPoint();
        CheckAttributeRedPoint();

        if (type == HeroPage.Skills) TurnPage(from: equipGO, to: skillGO, haveAni);
        else TurnPage(from: skillGO, to: equipGO, haveAni);
    }

    private static void ShowTab(Button tab, bool isOpen) {
        tab.Interactable = !isOpen;
        tab.Get<Image>()!.Picture = Pictures.Load(isOpen ? "UIFrame/TabOn" : "UIFrame/TabOff");
    }

    private void TurnPage(Node from, Node to, bool haveAni) {
        Tweens.Kill(this);
        // Equipment and attributes are one page, which need not fade into itself.
        bool fades = haveAni && from.Active;
        from.Active = fades;
        to.Active = true;
        SetPose(from, alpha: fades ? 1 : 0, scale: 1, isTouchable: false);
        SetPose(to, alpha: fades ? 0 : 1, scale: fades ? FarPageScale : 1, isTouchable: true);
        if (!fades) return;
        Tween.Sequence(this).Unscaled()
            .Append(Tween.Alpha(from.Get<Group>()!, 0, FadeTime))
            .Join(Tween.Alpha(to.Get<Group>()!, 1, FadeTime))
            .Join(Tween.Scale(from, FarPageScale, PageTime))
            .Join(Tween.Scale(to, 1, PageTime))
            .Call(() => from.Active = false);

        static void SetPose(Node page, float alpha, float scale, bool isTouchable) {
            var group = page.GetOrAdd<Group>();
            group.Alpha = alpha;
            group.Touchable = isTouchable;
            page.LocalScale = new(scale);
        }
    }

    public void RefreshInfo(bool haveAni) {
        GetRoleDataliInfo(playerRole, haveAni);
        ShowSkill();
        MarkSkillsSeen();
        ResetPose();
    }

    private void CheckTalentRedPoint() => talentRedPointGO.Active = talentPage.RefreshCost();
    private void CheckAttributeRedPoint() => roleAttributePointGO.Active = curPanelType != HeroPage.Attributes && Growth.CanGrow(playerRole);

    [Operation] public void PreRole() => StepHero(-1);
    [Operation] public void NextRole() => StepHero(1);

    private void StepHero(int step) {
        ExTools.ButtonSound("Sound/sound_switch");
        playerRole = playerRoleLists[curRoleIdx + step];
        RefreshInfo(haveAni: true);
        RefreshStepButtons();
    }

    [Operation] public void SelectEquip() => SelectPage(HeroPage.Equipment);
    [Operation] public void SelectSkill() => SelectPage(HeroPage.Skills);
    [Operation] public void SelectRoleAttribute() => SelectPage(HeroPage.Attributes);

    private void SelectPage(HeroPage page) {
        ExTools.ButtonSound("Sound/sound_btn_tag");
        SwitchPage(page, haveAni: true);
    }

    [Operation]
    public void OnSelectTalentPage() {
        ExTools.ButtonSound("Sound/sound_btn_tag");
        talentPage.Open();
    }

    [Operation]
    public void BuyRole() {
        ExTools.ButtonSound("Sound/sound_btn");
        Profile.CommonBuyRole(playerRole, () => {
            RefreshState();
            RefreshStepButtons();
            RefreshTabs();
            Get<Animator>()?.Play("Welcome", start: 0);
        });
    }

    [Operation] public void GetSkillPorpDes() => CardKind.Prop.Describe((int)playerRole.ExclusiveProp());

    [Operation]
    public void OnRoleAttributeInfoClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.Push<RoleAttributeInfoPanel>(UIPanelType.RoleAttributeInfoPanel)?.Init(playerRole);
    }

    [Operation]
    public void OnRoleAttributeAddClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (!Growth.Grow(playerRole)) return;
        roleUp.Interactable = false;
        Get<Animator>()!.Play("RoleGrowUp", start: 0);
    }

    /// <summary>Called by the end of the growth animation.</summary>
    [Operation]
    public void RoleUpSuccess() {
        roleUp.Interactable = true;
        GetRoleDataliInfo(playerRole, haveAni: false);
    }
}
