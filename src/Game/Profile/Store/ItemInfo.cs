namespace Lanternwood.Game;

/// <summary>A row of the item table; its id is a <see cref="MaterialId"/>. Its <see cref="type"/> has no effect.</summary>
[Table("table/table_item")]
public sealed class ItemInfo : StaticInfo {
    public int type;
    /// <summary>Price in diamonds.</summary>
    public int value;
}
