namespace Lanternwood.Game;

/// <summary>Growth of the heroes between runs. Nobody grows yet.</summary>
public static class RoleAttributeUpManager {
    public static Dictionary<RoleUpAttribute, int> GetRoleUpAttributeNum(PlayerRole playerRole) =>
        new() { [RoleUpAttribute.生命] = 0, [RoleUpAttribute.攻击] = 0, [RoleUpAttribute.防御] = 0 };
}
