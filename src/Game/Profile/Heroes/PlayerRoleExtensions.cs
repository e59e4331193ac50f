namespace Lanternwood.Game;

/// <summary>What texts, pictures and tables hold for each hero.</summary>
public static class PlayerRoleExtensions {
    // A hero's own prop has this id plus the hero's number.
    private const int ExclusiveProps = 1000;

    public static string Name(this PlayerRole hero) => $"UI_角色名_角色{(int)hero}".ToText();
    public static string Description(this PlayerRole hero) => $"UI_角色介绍_角色{(int)hero}".ToText();
    public static Picture? Avatar(this PlayerRole hero) => Pictures.Load($"UIIcon/RoleInfo/hero_avatar_{(int)hero}");

    public static Prop_Item ExclusiveProp(this PlayerRole hero) => (Prop_Item)(ExclusiveProps + (int)hero);

    /// <summary>None for a prop that serves every hero.</summary>
    public static PlayerRole? ExclusiveOwner(this Prop_Item prop) {
        var hero = (PlayerRole)((int)prop - ExclusiveProps);
        return Enum.IsDefined(hero) ? hero : null;
    }

    /// <summary>The skills that hero levels unlock for this hero, in that order.</summary>
    public static IEnumerable<(Skill_Type Skill, int Level)> LevelSkills(this PlayerRole hero) =>
        from row in StaticGroup<UserDataInfo>.Infos.Values
        from id in row.newSkill
        where SkillTableInfo.Of((Skill_Type)id)?.job == (int)hero
        select ((Skill_Type)id, row.Id);

    /// <summary>The order in which lists show them.</summary>
    public static List<PlayerRole> InDisplayOrder(this IEnumerable<PlayerRole> heroes) =>
        UserDataManager.IsNewBranch ? [.. heroes.OrderBy(static hero => RoleDataInfo.Of(hero)?.index)] : [.. heroes];
}
