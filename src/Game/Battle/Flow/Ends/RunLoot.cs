namespace Lanternwood.Game;

/// <summary>
/// What a finished run owes the player. It is saved until it is paid, so that closing the game on the settlement loses nothing. The
/// store commits a frame's writes together: paying and forgetting cannot be torn apart.
/// </summary>
public sealed class RunLoot {
    private const string Key = "PendingSettlement";

    private static UserDataManager Profile => UserDataManager.instance;

    public PlayerRole hero;
    public SchemaType mode;
    public int chapter;
    /// <summary>The last room that was survived; -1 for a death in the first.</summary>
    public int reached;
    /// <summary>The score is not in the player's records yet.</summary>
    public bool isScoreDue;
    public int exp, coins, diamonds, stones, medals;
    public List<EquipItemInfo> equipment = [];
    /// <summary>One entry for each scroll.</summary>
    public List<EquipPart> scrolls = [];

    /// <summary>Of the run in the record. Call before its score is recorded: a new best chapter changes the experience.</summary>
    public static RunLoot Of(int room, bool isSurvived) {
        var run = BattleDataManager.instance;
        return new() {
            hero = Profile.PlayerChooseRole.Value,
            mode = run.Mode.Value,
            chapter = run.Chapter.Value,
            reached = isSurvived ? room : room - 1,
            isScoreDue = true,
            exp = Profile.CalculateExp(run.Chapter.Value, room),
            coins = run.BattleCoin.Value,
            diamonds = run.CurrentDiamond.Value,
            stones = run.StoneDropNum.Value,
            medals = run.MedalDropNum.Value,
            equipment = run.EquipItemList.Value,
            scrolls = run.EquipPartList.Value,
        };
    }

    public void SaveAsPending() {
        DataCoder.SaveValue(Key, this);
        BattleDataManager.instance.HasFallen.Value = false;
    }

    /// <summary>Enters the run into the player's records, once. True for a new best.</summary>
    public bool RecordScore() {
        if (!isScoreDue) return false;
        isScoreDue = false;
        if (mode != SchemaType.EndlessSchema) return Profile.BestScoreRecord(chapter, Math.Max(reached, 0), mode);
        bool isBest = Profile.RecordEndlessScore(hero, Math.Max(reached, 0));
        GameManager.instance.ReportEndlessScore(reached, callback: null);
        DayImpression.GainTodaySubImpressionCount(EndlessManager.RunsTodayKey, 1);
        return isBest;
    }

    /// <summary>Settles a run that the player never saw settled.</summary>
    public static void PayPending() {
        if (DataCoder.LoadValue<RunLoot>(Key) is not { } loot) return;
        loot.RecordScore();
        loot.Pay(playAnim: false);
        Profile.TryoutFinish();
        UIManager.Instance.ShowTip("UI_关卡结算界面_补发".ToText());
    }

    public void Pay(bool playAnim) {
        DataCoder.RemoveKey(Key);
        // A screen that fails to show one reward must not cost the player the others.
        EventSender.DefaultInstance.RunGuarded(() => Grant(playAnim));
    }

    private void Grant(bool playAnim) {
        Profile.AddRoleExp(hero, exp);
        Profile.AddAcountExp(exp);
        if (coins > 0) Profile.AddCoin(coins, playAnim);
        if (diamonds > 0) Profile.AddDiamond(diamonds, playAnim);
        if (stones > 0) Profile.AddUserItem(ItemType.洗炼石, stones);
        if (medals > 0) Profile.AddUserItem(ItemType.勋章, medals);
        EquipManager.instance.GetEquip(equipment);
        EquipManager.instance.AddEquipScroll(scrolls);
    }
}
