namespace Lanternwood.Game;

/// <summary>The packs that a server offers. It has no template yet.</summary>
public sealed class CloudControlGiftPanel : BasePanel {
    public void Init() { }
}
