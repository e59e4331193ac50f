namespace Lanternwood.Game;

/// <summary>Gives a hero to a player who comes back. It has no template yet.</summary>
public sealed class SecondDayGivePanel : BasePanel {
    public void Init(HeroGiftStep openType) { }
}
