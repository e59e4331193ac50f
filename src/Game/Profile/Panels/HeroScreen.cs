namespace Lanternwood.Game;

/// <summary>A screen about one hero that covers the hero list: its figure, its skills by level, and the buttons to choose it or go back.</summary>
public abstract class HeroScreen : Component, IDrag {
    public const float OpenTime = 0.15f;
    private const float SmallScale = 0.2f;

    /// <summary>One figure for each hero.</summary>
    [Authored] public List<Node> roleList = [];
    [Authored] public Node roleListingPanel = null!;
    [Authored] public List<Node> skillUnlock = [];
    [Authored] public Button returnBtn = null!;

    /// <summary>Set before the screen is activated.</summary>
    public PlayerRole playerRole = PlayerRole.ALICE;
    /// <summary>The skills that the hero's levels unlock, and at the same places those levels.</summary>
    public readonly List<Skill_Type> skill_Types = [];
    public readonly List<int> roleRank = [];

    protected static UserDataManager Profile => UserDataManager.instance;

    private IEnumerable<DynamicHaveSkill> ShownUnlocks => skill_Types.Take(skillUnlock.Count).Select(UnlockOf).OfType<DynamicHaveSkill>();
    protected bool AreAllSkillsOpen => ShownUnlocks.All(static unlock => unlock.isOpen == 1);

    private static DynamicHaveSkill? UnlockOf(Skill_Type skill) => SingleDynamicGroup<DynamicHaveSkill>.Instance.GetInfoById((int)skill);

    /// <summary>Whether skills that are not unlocked yet are shown behind a lock.</summary>
    protected virtual bool ShowsLocks => true;

    protected override void OnDisabled() {
        skill_Types.Clear();
        roleRank.Clear();
    }

    // Drags end here: the menu's pages must not turn below a screen that hides its tabs.
    public void OnDrag(PointerEvent e) { }

    public void ShowSkill() {
        skill_Types.Clear();
        roleRank.Clear();
        foreach (var (skill, level) in playerRole.LevelSkills()) {
            skill_Types.Add(skill);
            roleRank.Add(level);
        }
        for (int i = 0; i < skillUnlock.Count; i++) {
            skillUnlock[i].Active = i < skill_Types.Count;
            if (i < skill_Types.Count) ShowSlot(skillUnlock[i], skill_Types[i], roleRank[i]);
        }
    }

    private void ShowSlot(Node slot, Skill_Type skill, int level) {
        var unlock = UnlockOf(skill);
        bool isLocked = ShowsLocks && unlock is not { isOpen: 1 };
        slot.ShowSkillIcon(skill);
        slot.Find("Img_Skill")!.Active = !isLocked;
        slot.Find("Img_lock")!.Active = isLocked;
        slot.Find("Text")!.Active = isLocked;
        slot.Find("Text")!.Get<Text>()!.Value = $"Lv.{level}";
        slot.Find("Img_Bg")!.Get<Image>()!.Picture = Pictures.Load(isLocked ? "UIIcon/RoleInfo/hero_skill_locked" : "UIIcon/RoleInfo/hero_skill_fr");
        slot.Find("红点")!.Active = unlock is { isOpen: 1, isSee: 0 };
    }

    /// <summary>True if any was new.</summary>
    protected bool MarkSkillsSeen() {
        var unseen = ShownUnlocks.Where(static unlock => unlock is { isOpen: 1, isSee: 0 }).ToList();
        foreach (var unlock in unseen) {
            unlock.isSee = 1;
            unlock.Save();
        }
        if (unseen.Count == 0) return false;
        // The menu's hero tab also marks new skills.
        Profile.RoleRedPoint(noEvent: false);
        return true;
    }

    protected void PlayOpening() {
        ResetPose();
        Node.LocalScale = new(SmallScale);
        // The list hides itself when this ends, so the screen must not be left before.
        Node.GetOrAdd<Group>().Touchable = false;
        Tween.Scale(Node, 1, OpenTime).Unscaled().OnComplete(ResetPose);
    }

    protected void ResetPose() {
        Tweens.Kill(Node);
        Node.GetOrAdd<Group>().Touchable = true;
        Node.LocalPosition = Vector3.Zero;
        Node.LocalScale = Vector3.One;
    }

    /// <summary>Shrinks into the return button.</summary>
    protected virtual Tween Close() {
        ResetPose();
        Node.GetOrAdd<Group>().Touchable = false;
        return Tween.Sequence(Node)
            .Append(Tween.LocalPosition(Node, returnBtn.Node.Position - Node.Position, OpenTime))
            .Join(Tween.Scale(Node, SmallScale, OpenTime))
            .Call(() => Node.Active = false);
    }

    [Operation]
    public void OnSelectClick() {
        ExTools.ButtonSound("Sound/sound_btn_selected");
        Profile.SelectRole(playerRole);
        roleListingPanel.Active = true;
        Close();
        MainUI.instance?.GoToChapter();
    }

    [Operation]
    public void OnReturnClick() {
        ExTools.ButtonSound("Sound/sound_btn_return");
        roleListingPanel.Active = true;
        Close();
    }

    [Operation] public void OnDesClick(int i) => CardKind.Skill.Describe((int)skill_Types[i]);
}
