namespace Lanternwood.Game;

/// <summary>
/// What a finished run owes the player. It is saved until it is paid, so that closing the game on the settlement loses nothing. The
/// store commits a frame's writes together: paying and forgetting cannot be torn apart.
/// </summary>
public sealed class RunLoot {
    private const string Key = "PendingSettlement";

    public PlayerRole hero;
    public int exp, coins, diamonds, stones, medals;
    public List<EquipItemInfo> equipment = [];
    /// <summary>One entry for each scroll.</summary>
    public List<EquipPart> scrolls = [];

    /// <summary>Call before the run's score is recorded: a new best chapter changes the experience.</summary>
    public static RunLoot Of(CharacterPlayer hero) => new() {
        hero = hero.playerRole,
        exp = UserDataManager.instance.CalculateExp(LevelManager.instance.chapter, LevelManager.instance.Level),
        coins = hero.currentCoin,
        diamonds = hero.currentDiamond,
        stones = hero.stoneDropNum,
        medals = hero.medalDropNum,
        equipment = [.. hero.equipItemList],
        scrolls = [.. hero.equipPartList],
    };

    public void SaveAsPending() => DataCoder.SaveValue(Key, this);

    /// <summary>Pays what a settlement that was never left still owes.</summary>
    public static void PayPending() {
        if (DataCoder.LoadValue<RunLoot>(Key) is not { } loot) return;
        loot.Pay(playAnim: false);
        UIManager.Instance.ShowTip("UI_关卡结算界面_补发".ToText());
    }

    public void Pay(bool playAnim) {
        DataCoder.RemoveKey(Key);
        // A screen that fails to show one reward must not cost the player the others.
        EventSender.DefaultInstance.RunGuarded(() => Grant(playAnim));
    }

    private void Grant(bool playAnim) {
        var profile = UserDataManager.instance;
        profile.AddRoleExp(hero, exp);
        profile.AddAcountExp(exp);
        if (coins > 0) profile.AddCoin(coins, playAnim);
        if (diamonds > 0) profile.AddDiamond(diamonds, playAnim);
        if (stones > 0) profile.AddUserItem(ItemType.洗炼石, stones);
        if (medals > 0) profile.AddUserItem(ItemType.勋章, medals);
        EquipManager.instance.GetEquip(equipment);
        EquipManager.instance.AddEquipScroll(scrolls);
    }
}
