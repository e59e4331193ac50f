namespace Lanternwood.Bot;

/// <summary>The player's money, and all that he has spent so far.</summary>
internal sealed record Purse(long Coins, long Diamonds, long CoinsSpent, long DiamondsSpent) {
    public static Purse OfPlayer() =>
        new(UserDataManager.instance.CoinValue, UserDataManager.instance.DiamondValue, TaskAndAchiveManager.TotalCostcoin, TaskAndAchiveManager.TotalCostDiamond);

    /// <summary>What has gone without a purchase; null if nothing has.</summary>
    public string? LossUntil(Purse later) {
        if (Coins - later.Coins > later.CoinsSpent - CoinsSpent) return $"coins are lost: {this} became {later}";
        if (Diamonds - later.Diamonds > later.DiamondsSpent - DiamondsSpent) return $"diamonds are lost: {this} became {later}";
        return null;
    }
}
