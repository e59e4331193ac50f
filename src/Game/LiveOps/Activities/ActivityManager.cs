namespace Lanternwood.Game;

/// <summary>Fetches the server's limited packs, and picks those that this player is offered now.</summary>
public static class ActivityManager {
    public const string ActivityRefreshEventName = "AM-AREN";
    private const int MaxOffers = 11;

    /// <summary>Ids of the packs that the player has looked at.</summary>
    public static readonly AutoSaveHashSet<string> cloudShowedActivity = new("CloudShowActivityHash", []);
    /// <summary>Ids of the packs that were offered at least once.</summary>
    private static readonly AutoSaveHashSet<string> cloudOrderActivity = new("CloudOrderActivityHash", []);
    private static bool isInRefreshByServer;

    /// <summary>Of the last good reply, sorted; none before the first.</summary>
    public static List<ActivtyData>? activtyFullDataList { get; private set; }
    public static List<ActivtyData>? ActivityAvailableDataList { get; private set; }
    public static bool IsActivityAvailable => ActivityAvailableDataList is { Count: > 0 };

    private static UserDataManager Profile => UserDataManager.instance;

    public static void Init() => RefreshByServer(null);

    public static void BindActivityEventListener(object holder, Action onRefreshEvent) =>
        holder.AddEventListener(ActivityRefreshEventName, _ => onRefreshEvent());

    /// <summary>While a request is on its way another call does nothing, and is never answered.</summary>
    public static void RefreshByServer(Action<bool>? onResult) {
        if (isInRefreshByServer) return;
        isInRefreshByServer = true;
        NubiroLoginManager.GetServerActivities(reply => {
            isInRefreshByServer = false;
            bool isGood = reply is { IsArray: true };
            if (isGood) {
                SetNubiroActivityData(reply!.Value);
                RefreshByLocal();
            }
            onResult?.Invoke(isGood);
        });
    }

    public static void SetNubiroActivityData(ToleranceJsonData activityJsonData) {
        var packs = new List<ActivtyData>();
        activityJsonData.ForEachInArray((_, json) => {
            if (ActivityReader.Read(json) is { } pack) packs.Add(pack);
            return true;
        });
        packs.Sort();
        activtyFullDataList = packs;
    }

    public static void RefreshByLocal() {
        if (activtyFullDataList is null) return;
        ActivityAvailableDataList =
            [.. activtyFullDataList.Where(static pack => IsOnSale(pack) && FitsPlayer(pack) && !CloudDataHasError(pack)).Take(MaxOffers)];
        foreach (var pack in ActivityAvailableDataList) ReportOnce(cloudOrderActivity, pack, "LimitedbagPlayer");
        VekExtend.SendEvent(null, ActivityRefreshEventName);
    }

    public static void MarkSeen(ActivtyData pack) => ReportOnce(cloudShowedActivity, pack, "LimitedbagCheck");

    private static void ReportOnce(AutoSaveHashSet<string> reported, ActivtyData pack, string eventName) {
        if (reported.AddAndSave(pack.activityid)) EventTracker.TrackEvent(eventName, pack.activityid);
    }

    private static bool IsOnSale(ActivtyData pack) =>
        PackStore.PurchaseCount(pack.activityid) == 0
        && HotFix.LocalVersion.LeftVersionNumber >= pack.Tableversion
        && (!VekChannelManager.IsIntegerPay() || int.TryParse(pack.price, out _))
        && pack.Substitute <= 0
        && pack.starttime <= WebTime.NowUnixSeconds && WebTime.NowUnixSeconds <= pack.endtime;

    private static bool FitsPlayer(ActivtyData pack) =>
        pack.playDay.Allows(EventTracker.TotalActiveDays)
        && pack.startDay.Allows(EventTracker.DaysSinceFirstActive)
        && pack.returnPack.Allows(VekUserInfo.LastNotActiveDays)
        && pack.playerLevel.Allows(Profile.AccountInfo.Value.accountLv)
        && pack.PaidPlayers.Allows(EventTracker.PayMoney)
        && pack.DiamondsNumber.Allows(Profile.DiamondValue)
        && pack.CoinsNumber.Allows(Profile.CoinValue)
        && Owns(pack.heroes, Profile.HaveRole)
        && Owns(pack.heroProps, Profile.HaveExclusiveProp)
        && Wears(pack.Level, EquipManager.instance.equipPartLevel.Value)
        && Wears(pack.Quality, EquipManager.instance.equipPartQuality.Value);

    private static bool Owns(Dictionary<PlayerRole, int> wanted, Func<PlayerRole, bool> has) =>
        wanted.All(rule => rule.Value < 0 || rule.Value == (has(rule.Key) ? 1 : 0));

    /// <summary>An empty slot is below 0, and fits no bound.</summary>
    private static bool Wears(List<Limits<int>> wanted, int[] worn) =>
        wanted.Zip(worn).All(static slot => !slot.First.HasBound || (slot.Second >= 0 && slot.First.Allows(slot.Second)));

    /// <summary>It holds a hero, or a hero's own prop, that the player has already.</summary>
    private static bool CloudDataHasError(ActivtyData pack) => pack.items.Exists(static item => item.itemname switch {
        "爱丽丝" => Profile.HaveRole(PlayerRole.ALICE),
        "阿里巴巴" => Profile.HaveRole(PlayerRole.ALIBABA),
        "爱莎" => Profile.HaveRole(PlayerRole.Elsa),
        "托尔" => Profile.HaveRole(PlayerRole.Bobby),
        "小红帽专属道具" => Profile.HaveExclusiveProp(PlayerRole.LittleRedRidingHood),
        "爱丽丝专属道具" => Profile.HaveExclusiveProp(PlayerRole.ALICE),
        "阿里巴巴专属道具" => Profile.HaveExclusiveProp(PlayerRole.ALIBABA),
        "爱莎专属道具" => Profile.HaveExclusiveProp(PlayerRole.Elsa),
        "托尔专属道具" => Profile.HaveExclusiveProp(PlayerRole.Bobby),
        _ => false,
    });
}
