namespace Lanternwood.Game;

/// <summary>What the month card gives at its start, or on each day.</summary>
public sealed record MonthCardAward(int Diamonds, int Coins, int Stones) {
    public RewardLook[] Looks => [PackItem.Diamonds(Diamonds).Look, PackItem.Coins(Coins).Look, PackItem.Material(MaterialId.Stone, Stones).Look];

    public void Grant(bool playAnim) {
        UserDataManager.instance.AddDiamond(Diamonds, playAnim);
        UserDataManager.instance.AddCoin(Coins, playAnim);
        UserDataManager.instance.AddUserItem(ItemType.洗炼石, Stones, playAnim);
    }
}
