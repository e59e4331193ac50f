namespace Lanternwood.Game;

/// <summary>Where a fairy offers a buff or health for looking at an advertisement. She has nothing to offer yet.</summary>
public sealed class ADFairyPanel : BasePanel {
    public void Init(FairyOffer type) { }
}
