namespace Lanternwood.Game;

/// <summary>Growth of the heroes between runs: levels bought with medals, each adding health, attack and defence.</summary>
public sealed class RoleAttributeUpManager : Component {
    public const int MaxLevel = 100;

    public static RoleAttributeUpManager instance { get; private set; } = null!;

    public readonly UniPair<string, Dictionary<PlayerRole, int>> RoleUpAttributeLv = new("RoleUpAttributeLv", []);

    protected override void OnCreated() {
        if (instance.Alive()) return;
        instance = this;
        StaticGroup<RoleLvUpInfo>.Reload();
        RoleUpAttributeLv.Load();
        foreach (var hero in Enum.GetValues<PlayerRole>()) RoleUpAttributeLv.Value.TryAdd(hero, 0);
        RoleUpAttributeLv.Save();
    }

    public int GetRoleGropUpLv(PlayerRole playerRole) => RoleUpAttributeLv.Value.GetValueOrDefault(playerRole);

    public void AddRoleGrowUpLv(PlayerRole playerRole, int UpNum) {
        RoleUpAttributeLv.Value[playerRole] = GetRoleGropUpLv(playerRole) + UpNum;
        RoleUpAttributeLv.Save();
    }

    /// <summary>Medals that a growth level costs. One without a row cannot be afforded.</summary>
    public int RoleGropUpItemNum(int lv) => StaticGroup<RoleLvUpInfo>.GetStaticInfoById(Math.Min(lv, MaxLevel))?.items ?? int.MaxValue;

    public int NextPrice(PlayerRole playerRole) => RoleGropUpItemNum(GetRoleGropUpLv(playerRole) + 1);
    public bool IsFullyGrown(PlayerRole playerRole) => GetRoleGropUpLv(playerRole) >= MaxLevel;
    public bool CanGrow(PlayerRole playerRole) =>
        !IsFullyGrown(playerRole) && UserDataManager.instance.UserItemNum(ItemType.勋章) >= NextPrice(playerRole);

    /// <summary>Buys one level. False, with a toast, at the top level or without enough medals.</summary>
    public bool Grow(PlayerRole playerRole) {
        if (!CanGrow(playerRole)) {
            UIManager.Instance.ShowTip((IsFullyGrown(playerRole) ? "UI_角色成长_熟练度上限" : "UI_角色成长_勋章不足").ToText());
            return false;
        }
        TaskAndAchiveManager.AddUpMasterCount();
        UserDataManager.instance.AddUserItem(ItemType.勋章, -NextPrice(playerRole), playAnim: true);
        AddRoleGrowUpLv(playerRole, 1);
        return true;
    }

    public Dictionary<RoleUpAttribute, int> GetRoleUpAttributeNum(PlayerRole playerRole) {
        int level = GetRoleGropUpLv(playerRole);
        var row = RoleDataInfo.Of(playerRole) ?? new();
        return new() { [RoleUpAttribute.生命] = level * row.hpUp, [RoleUpAttribute.攻击] = level * row.atkUp, [RoleUpAttribute.防御] = level * row.defUp };
    }
}
