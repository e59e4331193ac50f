namespace Lanternwood.Game;

/// <summary>A row of the growth table; its id is the growth level that it prices.</summary>
[Table("table/table_roleLvUp")]
public sealed class RoleLvUpInfo : StaticInfo {
    /// <summary>Medals.</summary>
    public int items;
}
