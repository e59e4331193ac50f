namespace Lanternwood.Game;

/// <summary>The menu's shop page. It has nothing to sell yet.</summary>
public sealed class ShopPanel : Component {
    /// <summary>The timed boxes are shown.</summary>
    public bool boxOpen;
    public bool isEnterShop;
    public List<Text> boxEnergyClockTexts = [];
}
