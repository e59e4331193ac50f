namespace Lanternwood.Game;

/// <summary>Sells energy. It has no template yet.</summary>
public sealed class BuyEnergyPanel : BasePanel {
    public void Init(bool isWebTime) { }
}
