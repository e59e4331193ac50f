namespace Lanternwood.Game;

/// <summary>Grants rewards card by card. It has no template yet.</summary>
public sealed class BoxOpenPanel : BasePanel {
    public static void Open(List<BoxUnit> boxUnits, BoxType type) { }
}
