namespace Lanternwood.Game;

/// <summary>The menu's hero tab: the chosen hero on top, and a card for each hero.</summary>
public sealed class RoleListingPanel : Component {
    [Authored] public RoleDetail roleDetailPanel = null!;
    [Authored] public RoleInfoPanel selectRole = null!;
    /// <summary>Those beyond the last hero are placeholders.</summary>
    [Authored] public List<RoleInfoPanel> roleInfoPanels = [];

    private static UserDataManager Profile => UserDataManager.instance;

    protected override void OnCreated() {
        selectRole.btn_role.Clicked.Add(() => {
            if (Profile.HaveRole(selectRole.playerRole)) OnRoleClick(selectRole.playerRole);
        });
        foreach (var card in roleInfoPanels) card.btn_role.Clicked.Add(() => OnRoleClick(card.playerRole));
        Node.AddEventListener(ProfileEvents.HeroChosen, _ => RefreshCards());
        Node.AddEventListener(ProfileEvents.HeroUnlocked, _ => RefreshCards());
    }

    protected override void OnEnabled() {
        Profile.PlayerChooseRole.Load();
        RefreshCards();
    }

    private void RefreshCards() {
        selectRole.ShowHero(Profile.PlayerChooseRole.Value, isSelect: true);
        var heroes = Profile.RoleInfo.Value.Keys.Where(static hero => RoleDataInfo.Of(hero) is not null).InDisplayOrder();
        for (int i = 0; i < roleInfoPanels.Count; i++) {
            if (i < heroes.Count) roleInfoPanels[i].ShowHero(heroes[i], isSelect: false);
            else roleInfoPanels[i].ShowPlaceholder((PlayerRole)(i + 1));
        }
    }

    /// <summary>A locked hero opens too: its screen sells it.</summary>
    public void OnRoleClick(PlayerRole playerRole) {
        if (roleDetailPanel.Node.Active) return;
        MainUI.instance?.HideUpBottom(true);
        ExTools.ButtonSound("Sound/sound_btn");
        roleDetailPanel.playerRole = playerRole;
        roleDetailPanel.Node.Active = true;
        Tween.Timer(this, HeroScreen.OpenTime).Unscaled().OnComplete(() => Node.Active = false);
    }
}
