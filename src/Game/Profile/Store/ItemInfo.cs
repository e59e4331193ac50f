namespace Lanternwood.Game;

/// <summary>A row of the item table; its id is a <see cref="MaterialId"/>.</summary>
[Table("table/table_item")]
public sealed class ItemInfo : StaticInfo {
    public int type;
    /// <summary>Price in diamonds.</summary>
    public int value;
}
