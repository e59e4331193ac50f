namespace Lanternwood.Game;

/// <summary>How far the player has come over all runs.</summary>
public sealed class Account {
    public int accountLv = 1;
    /// <summary>Experience inside this level, and what it takes to leave it.</summary>
    public int curExp, maxExp = UserDataInfo.Of(1)?.account ?? 0;
}
