namespace Lanternwood.Game;

/// <summary>One item of a server's pack.</summary>
/// <param name="iteminfo">The id of a <see cref="CloudItemData"/> row.</param>
public sealed record ActivityItemData(string itemid, string itemname, string iteminfo, int num) {
    public CloudItemData? Row => int.TryParse(iteminfo, out int id) ? StaticGroup<CloudItemData>.GetStaticInfoById(id) : null;

    /// <summary>None without a row that says what it is.</summary>
    public ItemSimpleInfo? Info =>
        Row?.iteminfo.Split('|') is [var type, var id] ? new() { type = type.TryParseTo<int>(), id = id.TryParseTo<int>(), num = num } : null;
}
