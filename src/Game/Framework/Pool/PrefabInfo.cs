namespace Lanternwood.Game;

/// <summary>The template behind a name in the pool.</summary>
[Table("table/table_prefab")]
public sealed class PrefabInfo : StaticInfo {
    public string name = "", path = "";
}
