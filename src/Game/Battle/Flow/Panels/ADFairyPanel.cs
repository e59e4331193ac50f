namespace Lanternwood.Game;

/// <summary>Where a fairy offers a buff (1) or health for looking at an advertisement. She has nothing to offer yet.</summary>
public sealed class ADFairyPanel : BasePanel {
    public void Init(int type) { }
}
