namespace Lanternwood.Game;

/// <summary>Sells the month card and hands out its daily award. It has no template yet.</summary>
public sealed class MonthCardPanel : BasePanel {
    public void Init(int type, int showType) { }
}
