namespace Lanternwood.Game;

public enum FSMCardsStatus { Fire, Ice, Thunder, Poison }

/// <summary>The cards that float above Elsa.</summary>
public class FSMCardController : Component {
    public void Show() { }
    public void Release() { }
    public FSMCardsStatus GetCurCard() => FSMCardsStatus.Fire;
    public void AddSelectCard(FSMCardsStatus status) { }
}
