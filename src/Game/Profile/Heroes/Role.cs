namespace Lanternwood.Game;

/// <summary>A hero's level, which grows with the runs played with that hero.</summary>
public sealed class Role {
    public int roleLv = 1;
    /// <summary>Experience inside this level, and what it takes to leave it.</summary>
    public int curExp, maxExp = UserDataInfo.Of(1)?.playerLv ?? 0;
    /// <summary>The level that the player was last congratulated on.</summary>
    public int lastRoleLv = 1;
}
