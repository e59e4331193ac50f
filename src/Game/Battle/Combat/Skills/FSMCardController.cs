namespace Lanternwood.Game;

/// <summary>The cards that float above Elsa.</summary>
public class FSMCardController : Component {
    public void Show() { }
    public void Release() { }
    public FSMCardsStatus GetCurCard() => FSMCardsStatus.Fire;
    public void AddSelectCard(FSMCardsStatus status) { }
    public void RemoveSelectCard(FSMCardsStatus status) { }
}
