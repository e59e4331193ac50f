namespace Lanternwood.Bot;

/// <summary>What happened on one day of a <see cref="Campaign"/>.</summary>
public sealed class CampaignDay(int number) {
    public int Number => number;
    public List<Campaign.Attempt> Attempts { get; } = [];
    /// <summary>How often each chore was done.</summary>
    public Dictionary<string, int> Done { get; } = [];
    /// <summary>Error lines of the game, and whatever kept the player from going on.</summary>
    public List<string> Errors { get; } = [];
    /// <summary>The hero and the purse in the evening, in words.</summary>
    public string Hero { get; private set; } = "";
    public string Purse { get; private set; } = "";

    public void NoteBelongings() {
        var profile = UserDataManager.instance;
        var equipment = EquipManager.instance;
        var hero = profile.PlayerChooseRole.Value;
        var stats = HeroStats.Of(hero);
        var parts = Enum.GetValues<EquipPart>();
        var worn = parts.Select(equipment.GetWorn).Select(static piece => piece is null ? "-" : $"{piece.StaticInfo.Class}/{piece.StaticInfo.quality}/{piece.lv}");
        Hero = $"level {profile.AccountInfo.Value.accountLv}, {hero}, mastery {RoleAttributeUpManager.instance.GetRoleGropUpLv(hero)}, " +
            $"health {stats.Health}, attack {stats.Attack}; class/quality/level {string.Join(' ', worn)}";
        Purse = $"{profile.CoinValue} coins, {profile.DiamondValue} diamonds, {parts.Sum(equipment.ReturnEquipScroll)} scrolls, {profile.UserItemNum(ItemType.洗炼石)} stones";
    }
}
