namespace Lanternwood.Game;

/// <summary>The menu's shop page. It has nothing to sell yet.</summary>
public sealed class ShopPanel : Component {
    /// <summary>1 opens the revive panel again when the shop closes, 2 nothing.</summary>
    public int returnType = 1;
    /// <summary>The timed boxes are shown.</summary>
    public bool boxOpen;
    public bool isEnterShop;
    public List<Text> boxEnergyClockTexts = [];
}
