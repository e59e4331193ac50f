namespace Lanternwood.Game;

/// <summary>The choice of the first hero. It does not wait: in its first frame it picks the first one and starts chapter 1.</summary>
public sealed class RoleSelectPanel : BasePanel {
    [Authored] public Button startBtn = null!;
    /// <summary>In the order of <see cref="PlayerRole"/>.</summary>
    [Authored] public List<RoleSelectItem> roleSelectItems = [];

    private static UserDataManager Profile => UserDataManager.instance;

    protected override void OnStart() {
        SelectRole(0);
        StartGame(sound: false);
    }

    [Operation]
    public void SelectRole(int playerRoleIdx) {
        ExTools.QuickButtonAni();
        ExTools.ButtonSound("Sound/sound_btn");
        for (int i = 0; i < roleSelectItems.Count; i++) roleSelectItems[i].IsSelect(i == playerRoleIdx);
        var hero = (PlayerRole)(playerRoleIdx + 1);
        Profile.SelectRole(hero);
        startBtn.Node.Active = true;
        if (!EventTracker.HasTrackedPoint("第一次换角色", partOfName: true))
            EventTracker.TrackPoint("第一次换角色到" + hero, onlyTrackOnce: true, needCountryFlag: true);
    }

    [Operation]
    public void StartGame(bool sound) {
        if (sound) ExTools.ButtonSound("Sound/sound_btn_start");
        MainUI.StartFirstRun();
    }
}
