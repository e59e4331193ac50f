namespace Lanternwood.Game;

/// <summary>How far the player has come over all runs.</summary>
public sealed class Account {
    public int accountLv = 1, curExp, maxExp;
}
