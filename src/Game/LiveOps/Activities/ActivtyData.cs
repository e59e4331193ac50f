namespace Lanternwood.Game;

/// <summary>A pack that a server offers for a time, and the players it is meant for.</summary>
public sealed class ActivtyData : IComparable<ActivtyData> {
    /// <summary>In place of 0 or 1: owning it does not matter.</summary>
    public const int Either = -1;

    public string activityid = "";
    /// <summary>Unix seconds, both included.</summary>
    public long starttime, endtime;
    public string priceid = "", price = "", originalprice = "";
    /// <summary>Shown as they are.</summary>
    public string title = "", activityinfo = "";
    public List<ActivityItemData> items = [];

    public int sortPriority = 100, Tableversion = 1;
    /// <summary>Above 0 it is never offered.</summary>
    public int Substitute;
    public string alternate = "";
    /// <summary>Days played, days since the first start, account level, days away before this start.</summary>
    public Limits<int> playDay = Limits<int>.None, startDay = Limits<int>.None, playerLevel = Limits<int>.None, returnPack = Limits<int>.None;
    public Limits<float> PaidPlayers = Limits<float>.None;
    public Limits<long> DiamondsNumber = Limits<long>.None, CoinsNumber = Limits<long>.None;
    /// <summary>1 if the player must own the hero, or the hero's own prop; 0 if he must not.</summary>
    public readonly Dictionary<PlayerRole, int> heroes = [], heroProps = [];
    /// <summary>Class and quality of the piece worn in each slot, from the first one.</summary>
    public List<Limits<int>> Level = [], Quality = [];

    public PackInfo PriceEntry =>
        new() { IdStr = activityid, kind = PackKind.Activity, price = price.TryParseTo<float>(), oldPrice = originalprice.TryParseTo<float>() };

    /// <summary>Random parts are drawn anew with every call.</summary>
    public List<BoxUnit> DrawContents() => EquipManager.instance.GetCloudBox([.. items.Select(static item => item.Info).OfType<ItemSimpleInfo>()]);

    public int CompareTo(ActivtyData? other) =>
        sortPriority != other!.sortPriority ? sortPriority.CompareTo(other.sortPriority) : string.CompareOrdinal(activityid, other.activityid);
}
