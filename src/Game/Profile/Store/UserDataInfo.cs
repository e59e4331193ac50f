namespace Lanternwood.Game;

/// <summary>A row of the level table: what it takes to leave a level of the account, of a hero in a run, and of a hero.</summary>
[Table("table/table_level")]
public sealed class UserDataInfo : StaticInfo {
    /// <summary>The kind of reward that unlocks a skill.</summary>
    public const int SkillReward = 6;

    public int account, player, playerLv;
    /// <summary>Skills that heroes gain at this hero level, each for the hero that is its job.</summary>
    public List<int> newSkill = [];
    /// <summary>For reaching this account level: kind, value.</summary>
    public List<int> rewards = [];

    public static UserDataInfo? Of(int level) => StaticGroup<UserDataInfo>.GetStaticInfoById(level);
}
