namespace Lanternwood.Game;

/// <summary>A hero's card: face, name, and its level or its price.</summary>
public sealed class RoleInfoPanel : Component {
    private const float StripTime = 0.2f, LightWithTrial = 680, LightWithoutTrial = 540;
    private static readonly Color silhouette = new(44 / 255f, 44 / 255f, 44 / 255f);

    [Authored] public HeroCardType type;
    [Authored] public Slider slide_roleRank = null!;
    [Authored] public Text text_roleCurEp = null!, text_roleRank = null!, text_roleName = null!, buyCostTxt = null!;
    [Authored] public Image img_roleHead = null!;
    [Authored] public Image? img_rolrInfoBg;
    /// <summary>One figure for each hero, on a card that has room for one.</summary>
    [Authored] public List<Node> roleList = [];
    [Authored] public Node go_roleInfo = null!, go_lockIn = null!, redPoint = null!, buyShowGO = null!, noLockGO = null!;
    [Authored] public Button btn_role = null!;
    /// <summary>A strip of buttons that can unfold below the card, and the light behind both.</summary>
    [Authored] public Node btnsGO = null!, lightGO = null!;
    [Authored] public Button btn_buy = null!, btn_tryout = null!;

    public PlayerRole playerRole = PlayerRole.ALICE;
    public bool isLock;
    /// <summary>False for a placeholder.</summary>
    public bool isOpen;

    private static UserDataManager Profile => UserDataManager.instance;
    private bool IsOnTrial => type == HeroCardType.Chosen && isLock && isOpen;

    public void ShowHero(PlayerRole hero, bool isSelect) {
        playerRole = hero;
        isLock = !Profile.HaveRole(hero);
        isOpen = true;
        redPoint.Active = DynamicRoleState.Of(hero)?.state == RoleState.New || SkillManager.instance.HaveNewSkill(hero);
        OnGetRoleListInfo(isSelect);
        if (type == HeroCardType.InList) GetRoleInfoState(isLock);
    }

    /// <summary>A hero who is yet to come.</summary>
    public void ShowPlaceholder(PlayerRole hero) {
        isLock = true;
        isOpen = false;
        img_roleHead.Picture = hero.Avatar() ?? img_roleHead.Picture;
        img_roleHead.Color = hero.Avatar() is null ? Color.Black : silhouette;
        go_roleInfo.Active = false;
        redPoint.Active = false;
        RefrshCostShow();
        GetShowText();
        GetRoleInfoState(isLock);
        RefrshHeroFr();
    }

    /// <summary>Face and name only.</summary>
    public void OnShow() {
        img_roleHead.Picture = playerRole.Avatar();
        text_roleName.Value = playerRole.Name();
    }

    public void OnGetRoleListInfo(bool isSelect) {
        OnShow();
        roleList.ShowOnly(playerRole);
        img_roleHead.Color = Color.White;
        var role = Profile.GetRole(playerRole);
        text_roleRank.Value = $"{role.roleLv}";
        text_roleCurEp.Value = slide_roleRank.ShowExp(role);
        go_roleInfo.Active = !isLock && isOpen;
        btn_role.Interactable = !IsOnTrial;
        if (isSelect) redPoint.Active = false;
        RefrshCostShow();
        GetShowText();
        RefrshHeroFr();
    }

    public void GetShowText() {
        if (IsOnTrial) text_roleCurEp.Value = "UI_角色界面_试用中".ToText();
        if (!isLock || isOpen) return;
        text_roleName.Value = "???";
        text_roleCurEp.Value = "UI_角色界面_敬请期待".ToText();
    }

    public void RefrshCostShow() {
        bool isForSale = type == HeroCardType.InList && isLock && isOpen;
        buyShowGO.Active = isForSale;
        noLockGO.Active = !isForSale;
        if (isForSale) buyCostTxt.Value = $"{RoleDataInfo.Of(playerRole)?.Price}";
    }

    public void GetRoleInfoState(bool _islock) {
        go_lockIn.Active = _islock;
        btn_role.Interactable = isOpen;
    }

    public void RefrshHeroFr() =>
        img_rolrInfoBg?.Picture = Pictures.Load(isLock || !isOpen ? "UIIcon/RoleInfo/hero_fr_red" : "UIIcon/RoleInfo/hero_fr_black");

    [Operation]
    public void ShowBtn() {
        bool hasTrial = Profile.GetRoleTryoutCount(playerRole) > 0;
        btn_tryout.Node.Active = hasTrial;
        btn_buy.Node.Active = true;
        lightGO.Rect!.Size = lightGO.Rect.Size with { Y = hasTrial ? LightWithTrial : LightWithoutTrial };
        btnsGO.Active = true;
        ScaleStrip(from: 0, to: 1).OnComplete(() => lightGO.Active = true);
    }

    [Operation]
    public void HideBtn() {
        lightGO.Active = false;
        ScaleStrip(from: 1, to: 0).OnComplete(() => btnsGO.Active = false);
    }

    private Tween ScaleStrip(float from, float to) {
        Tweens.Kill(btnsGO);
        btnsGO.LocalScale = new(1, from, 1);
        return Tween.Scale(btnsGO, Axis.Y, to, StripTime).Unscaled();
    }

    [Operation]
    public void BuyRole() {
        ExTools.ButtonSound("Sound/sound_btn");
        Profile.CommonBuyRole(playerRole, HideBtn);
    }

    /// <summary>One run with a locked hero, for an ad.</summary>
    [Operation]
    public void TyroutRole() {
        ExTools.ButtonSound("Sound/sound_btn_selected");
        if (GameManager.instance.noSDK) StartTrial();
        else AdManager.instance.ShowAd("Hero Trial", StartTrial, null, "");
    }

    private void StartTrial() {
        var hero = playerRole;
        Profile.SelectRole(hero);
        Profile.RoleTryout(hero);
        HideBtn();
        MainUI.instance?.GoToChapter();
    }
}
