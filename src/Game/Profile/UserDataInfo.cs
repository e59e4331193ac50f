namespace Lanternwood.Game;

/// <summary>A row of the level table: what it takes to leave a level of the account, of a hero, and of a hero in a run.</summary>
public sealed class UserDataInfo : StaticInfo {
    public int account, player, playerLv;
    public List<int> newSkill = [], rewards = [];
}
