namespace Lanternwood.Game;

/// <summary>An item as a screen shows it.</summary>
public sealed class ItemInfoData {
    public string title = "", desc = "";
    public Picture? icon;
    public int num;
}
