namespace Lanternwood.Game;

/// <summary>A row of the table of things that a server can put into a gift pack.</summary>
[Table("table/table_CloudItem")]
public sealed class CloudItemData : StaticInfo {
    /// <summary>Kind and id of the reward.</summary>
    public string iteminfo = "";
    /// <summary>One text id, or two.</summary>
    public string nameText = "", desText = "";
    /// <summary>Text id of a label; none if empty.</summary>
    public string equipFlag = "";
}
