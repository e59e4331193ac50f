namespace Lanternwood.Game;

/// <summary>Shows rewards without granting them. It has no template yet.</summary>
public sealed class CommonItemPanel : BasePanel {
    public List<BoxUnit> boxUnits = [];

    public void Init(List<BoxUnit> boxUnits, string? title) => this.boxUnits = boxUnits;
}
