namespace Lanternwood.Game;

/// <summary>The template behind a name in the pool.</summary>
public sealed class PrefabInfo : StaticInfo {
    public string name = "", path = "";
}
