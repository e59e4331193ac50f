namespace Lanternwood.Game;

// The levels of the account and of each hero, and what they unlock.
partial class UserDataManager {
    public const int MaxAccountLv = 25, MaxRoleLv = 10;
    private const int MostEndlessExp = 200;

    public readonly UniPair<string, Account> AccountInfo = new("AccountInfo", null!);
    public readonly UniPair<string, Dictionary<PlayerRole, Role>> RoleInfo = new("RoleInfo", []);
    /// <summary>Features that account rewards open; each is saved under its name.</summary>
    public bool openExtraSkill, openWishAD, openTalent, openRole;

    private static SingleDynamicGroup<DynamicLevelReward> LevelRewards => SingleDynamicGroup<DynamicLevelReward>.Instance;

    private void LoadFeatures() {
        openExtraSkill = DataCoder.LoadValue<bool>(nameof(openExtraSkill));
        openWishAD = DataCoder.LoadValue<bool>(nameof(openWishAD));
        openTalent = DataCoder.LoadValue<bool>(nameof(openTalent));
        openRole = DataCoder.LoadValue<bool>(nameof(openRole));
    }

    private void LoadLevels() {
        // A new record reads the level table, so it cannot be made with the field.
        if (!AccountInfo.Load()) {
            AccountInfo.Value = new();
            AccountInfo.Save();
        }
        RefrshAdventure();
        RoleInfo.Load();
        InitRoleExp();
    }

    public UserDataInfo GetBaseProperty() => UserDataInfo.Of(1)!;

    public void InitRoleExp() {
        foreach (var hero in Enum.GetValues<PlayerRole>()) {
            var role = GetRole(hero);
            role.lastRoleLv = role.roleLv;
        }
        RoleInfo.Save();
    }

    /// <summary>The hero's level record, made if there is none.</summary>
    public Role GetRole(PlayerRole playerRole) {
        if (RoleInfo.Value.GetValueOrDefault(playerRole) is null) RoleInfo.Value[playerRole] = new();
        return RoleInfo.Value[playerRole];
    }

    /// <summary>What is left at the top level is lost.</summary>
    public void AddAcountExp(int num) {
        var account = AccountInfo.Value;
        while (account.accountLv < MaxAccountLv && FillLevel(ref account.curExp, account.maxExp, ref num)) {
            account.accountLv++;
            account.maxExp = UserDataInfo.Of(account.accountLv)?.account ?? account.maxExp;
            this.SendEvent(ProfileEvents.AccountLevel, [account.accountLv]);
            EventTracker.TrackEvent("ALvUp", $"{account.accountLv}|{GameNumber.Value}");
        }
        AccountInfo.Save();
        MainUI.instance?.ResetAccountInfo();
    }

    public void AddRoleExp(PlayerRole playerRole, int num) {
        var role = GetRole(playerRole);
        while (role.roleLv < MaxRoleLv && FillLevel(ref role.curExp, role.maxExp, ref num)) {
            TaskAndAchiveManager.AddupHeroLevelCount();
            role.roleLv++;
            role.maxExp = UserDataInfo.Of(role.roleLv)?.playerLv ?? role.maxExp;
            this.SendEvent(ProfileEvents.HeroLevel, [AccountInfo.Value.accountLv]);
            EventTracker.TrackEvent("PLvUp", $"{(int)playerRole}|{AccountInfo.Value.accountLv}|{GameNumber.Value}");
        }
        RoleInfo.Save();
    }

    /// <summary>Moves experience into a level. True when that completes it: the next one then starts at 0.</summary>
    private static bool FillLevel(ref int curExp, int maxExp, ref int gained) {
        if (gained <= 0) return false;
        int missing = maxExp - curExp;
        if (gained < missing) {
            curExp += gained;
            return false;
        }
        gained -= missing;
        curExp = 0;
        return true;
    }

    /// <summary>The experience that a run pays: a fifth less for each chapter below the best one, but at least 40 %.</summary>
    /// <param name="maxLv">The highest room reached.</param>
    public int CalculateExp(int chapter, int maxLv) {
        if (CurSchemaIsChallenge.Value) return 0;
        int full = maxLv <= 30 ? 2 * maxLv + 40 : maxLv + 70;
        switch (LevelManager.instance.curSchemaType) {
            case SchemaType.NormalSchema or SchemaType.HeroSchema or SchemaType.HellSchema:
                int scaled = (int)((1 - 0.2f * (BestScore.Value.maxChapter - chapter)) * full);
                return Math.Max(scaled, (int)(0.4f * full));
            case SchemaType.EndlessSchema: return Math.Min(full, MostEndlessExp);
            default: return 0;
        }
    }

    /// <summary>The skills that a hero gains above one level, up to and including another.</summary>
    public List<Skill_Type> GetLvUpSkill(PlayerRole playerRole, int oldLv, int newLv) =>
        [.. playerRole.LevelSkills().Where(gain => gain.Level > oldLv && gain.Level <= newLv).Select(static gain => gain.Skill)];

    /// <summary>Makes the rewards of all reached account levels claimable.</summary>
    public void RefrshAdventure() {
        LevelRewards.Reload<UserDataInfo>();
        foreach (var reward in LevelRewards.Infos.Values) {
            if (reward.Id > AccountInfo.Value.accountLv || reward.state != RewardState.Ahead) continue;
            reward.state = RewardState.Claimable;
            reward.Save();
        }
    }

    public int GetAdventureRewrdCount() => LevelRewards.Infos.Values.Count(static r => r.Id > 1 && r.state == RewardState.Claimable);

    public List<DynamicLevelReward> GetAllAdventureReward() =>
        [.. LevelRewards.Infos.Values.Where(static r => r.Id != 1 && r.StaticInfo.rewards.Count > 0)];

    public DynamicLevelReward? GetCurAdventureReward() => GetAllAdventureReward().Find(static r => r.state == RewardState.Claimable);

    /// <summary>Unlocks exactly the skills that the levels have earned. One that was locked until now counts as new.</summary>
    public void RefrshSkillData() {
        var skills = SingleDynamicGroup<DynamicHaveSkill>.Instance;
        skills.Reload<SkillTableInfo>();
        var earned = EarnedSkills();
        foreach (var (id, skill) in skills.Infos) {
            var before = (skill.isOpen, skill.isSee);
            if (skill.StaticInfo.defaultOpen == 1) (skill.isOpen, skill.isSee) = (1, 1);
            else if (earned.Contains((Skill_Type)id)) (skill.isOpen, skill.isSee) = (1, before.isOpen);
            else skill.isOpen = 0;
            if ((skill.isOpen, skill.isSee) != before) skill.Save();
        }
    }

    private HashSet<Skill_Type> EarnedSkills() {
        var earned = new HashSet<Skill_Type>();
        foreach (var row in StaticGroup<UserDataInfo>.Infos.Values.Where(row => row.Id > 1 && row.Id <= AccountInfo.Value.accountLv)) {
            if (row.rewards is [UserDataInfo.SkillReward, var skill, ..]) earned.Add((Skill_Type)skill);
        }
        foreach (var (hero, role) in RoleInfo.Value) earned.UnionWith(GetLvUpSkill(hero, 0, role.roleLv));
        return earned;
    }

    /// <summary>Runs offer one more skill after their first room.</summary>
    public void OpenExtrSkillFunc() => OpenFeature(out openExtraSkill, nameof(openExtraSkill), nameof(OpenExtrSkillFunc));

    /// <summary>A run's first room offers a wish.</summary>
    public void OpenWishADFunc() => OpenFeature(out openWishAD, nameof(openWishAD), nameof(OpenWishADFunc));

    /// <summary>The hero screen shows its talent button.</summary>
    public void OpenTalentFunc() {
        OpenFeature(out openTalent, nameof(openTalent), nameof(OpenTalentFunc));
        MainUI.instance?.bottomBtns[(int)MenuPage.Heroes].UnlockAni();
    }

    public void OpenRoleFunc(PlayerRole playerRole) {
        if (!UnlockRole(playerRole)) return;
        OpenFeature(out openRole, nameof(openRole), nameof(OpenRoleFunc));
        MainUI.instance?.bottomBtns[(int)MenuPage.Heroes].UnlockAni();
    }

    public void UnlockSkillFunc(Skill_Type skill_Type) {
        Log.Message(nameof(UnlockSkillFunc));
        SkillManager.instance.OpenSkill(skill_Type);
    }

    private static void OpenFeature(out bool flag, string saveKey, string logLine) {
        Log.Message(logLine);
        flag = true;
        DataCoder.SaveValue(saveKey, true);
    }
}
