namespace Lanternwood.Game;

// Which heroes the player owns, and which one goes on the next run.
partial class UserDataManager {
    /// <summary>The hero that a new player starts with.</summary>
    public PlayerRole firstRole = PlayerRole.ALICE;
    public readonly UniPair<string, PlayerRole> PlayerChooseRole = new("playerRole", PlayerRole.ALICE);
    /// <summary>The last owned hero that was chosen; takes over again after a trial.</summary>
    public readonly UniPair<string, PlayerRole> LastPlayerChooseRole = new("LastPlayerChooseRole", PlayerRole.ALICE);
    /// <summary>The first hero has been chosen.</summary>
    public readonly UniPair<string, bool> SelectPlayer = new("SelectPlayer", false);
    public readonly UniPair<string, Dictionary<PlayerRole, int>> TryoutNum = new("TryoutNum", []);
    /// <summary>Rows of the stage table that make up a hero's guided first run.</summary>
    public Dictionary<PlayerRole, List<int>> GuideRoleMap = new() {
        [PlayerRole.ALICE] = [10102, 10103, 10104, 10105],
        [PlayerRole.ALIBABA] = [10102, 10106, 10107, 10105],
        [PlayerRole.LittleRedRidingHood] = [10102, 10157, 10158, 10159, 10100],
        [PlayerRole.Elsa] = [10102, 10189, 10105],
        [PlayerRole.Bobby] = [10102, 10190, 10191],
    };

    /// <summary>The player started on the newer branch, which has prices and an order of heroes of its own.</summary>
    public static bool IsNewBranch => DataCoder.LoadValue<string>(BranchKey) == NewBranch;

    private static SingleDynamicGroup<DynamicRoleState> RoleStates => SingleDynamicGroup<DynamicRoleState>.Instance;

    private void LoadHeroes() {
        SelectPlayer.Load();
        StaticGroup<RoleDataInfo>.Reload();
        if (StaticGroup<RoleDataInfo>.Infos.Values.Where(static row => row.initialize == "1").MinBy(static row => row.Id) is { } first)
            firstRole = (PlayerRole)first.Id;
        RoleStates.Reload<RoleDataInfo>();
        SingleDynamicGroup<DynamicMopUpRoleState>.Instance.Reload<RoleDataInfo>();
        if (!SelectPlayer.Value) {
            DataCoder.SaveValue(BranchKey, NewBranch);
            DataCoder.SaveValue(NewUserKey, true);
            UnlockAsSeen(firstRole);
        }
        else if (!IsNewBranch) UnlockAsSeen(PlayerRole.ALICE);
        LastPlayerChooseRole.Load();
        PlayerChooseRole.Load();
        TryoutNum.Load();
        ReplaceUnknownHero(LastPlayerChooseRole);
        ReplaceUnknownHero(PlayerChooseRole);
    }

    // Neither the menu nor a run can start with a hero that does not exist.
    private void ReplaceUnknownHero(UniPair<string, PlayerRole> choice) {
        if (Enum.IsDefined(choice.Value)) return;
        Log.Error($"the saved value of '{choice.Key}' is damaged: there is no hero {choice.Value}");
        Store(choice, GetAllUnlockRole().FirstOrDefault(firstRole));
    }

    private void UnlockAsSeen(PlayerRole playerRole) {
        UnlockRole(playerRole);
        SeeRole(playerRole);
    }

    /// <summary>False if the player has the hero already.</summary>
    public bool UnlockRole(PlayerRole playerRole) {
        if (DynamicRoleState.Of(playerRole) is not { state: RoleState.Locked } hero) return false;
        hero.state = RoleState.New;
        hero.Save();
        this.SendEvent(ProfileEvents.HeroUnlocked, [playerRole]);
        RoleRedPoint(noEvent: false);
        return true;
    }

    public void SeeRole(PlayerRole playerRole) {
        if (DynamicRoleState.Of(playerRole) is { state: RoleState.New } hero) {
            hero.state = RoleState.Seen;
            hero.Save();
        }
        RoleRedPoint(noEvent: false);
    }

    public bool HaveRole(PlayerRole playerRole) => DynamicRoleState.Of(playerRole) is { state: not RoleState.Locked };
    public List<PlayerRole> GetAllUnlockRole() => [.. RoleStates.Infos.Keys.Select(static id => (PlayerRole)id).Where(HaveRole)];
    /// <summary>The heroes that are still locked.</summary>
    public List<PlayerRole> GetDontLockRole() => [.. RoleStates.Infos.Keys.Select(static id => (PlayerRole)id).Where(hero => !HaveRole(hero))];

    /// <summary>How many owned heroes the player has not looked at yet.</summary>
    public int RoleRedPoint(bool noEvent) {
        int count = RoleStates.Infos.Values.Count(static hero => hero.state == RoleState.New);
        if (!noEvent) this.SendEvent(ProfileEvents.NewHeroes, [count]);
        return count;
    }

    /// <summary>Choosing a locked hero starts a trial.</summary>
    public void SelectRole(PlayerRole playerRole) {
        if (HaveRole(PlayerChooseRole.Value)) Store(LastPlayerChooseRole, PlayerChooseRole.Value);
        Store(PlayerChooseRole, playerRole);
        this.SendEvent(ProfileEvents.HeroChosen);
    }

    public void RoleTryout(PlayerRole playerRole) => Count(TryoutNum, playerRole);

    /// <summary>Trials left to offer: none.</summary>
    public int GetRoleTryoutCount(PlayerRole playerRole) => 0;

    public void TryoutFinish() {
        if (!HaveRole(PlayerChooseRole.Value)) SelectRole(LastPlayerChooseRole.Value);
    }

    /// <summary>Asks whether to buy a hero for diamonds; the action runs after a purchase.</summary>
    public void CommonBuyRole(PlayerRole playerRole, Action? BuyAction) {
        if (RoleDataInfo.Of(playerRole)?.Price is not { } price) {
            Log.Error($"table_role.json: {playerRole} has no price");
            return;
        }
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } question) return;
        question.ShowAlert(Buy, question.Close, "UI_角色购买_描述".ToText(price), "UI_角色购买_标题".ToText());

        void Buy() {
            ExTools.ButtonSound("Sound/sound_btn");
            question.ClosePanel();
            if (!AddDiamond(-price, playAnim: true)) return;
            UnlockAsSeen(playerRole);
            UIManager.Instance.ShowTip("UI_角色购买_购买成功".ToText());
            if (playerRole == PlayerRole.LittleRedRidingHood) VekGameService.UnlockAchievement("Unlock Little Red");
            ReportHeroGained(playerRole);
            BuyAction?.Invoke();
        }
    }

    internal void ReportHeroGained(PlayerRole playerRole) {
        EventTracker.TrackEvent("HeroBuy", playerRole.ToString());
        this.SendEvent(PackStore.RefreshEvent);
    }

    /// <summary>Whether the time gift offers Bobby.</summary>
    public bool IsAddBoddyToTimeGift() => !GameManager.instance.IsOpenBobbyTimeGift() && DataCoder.LoadValue<bool>(NewUserKey);
}
