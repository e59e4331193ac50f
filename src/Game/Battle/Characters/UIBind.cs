namespace Lanternwood.Game;

/// <summary>Carries a piece of screen that belongs to a thing in the room.</summary>
public sealed class UIBind : Component {
    [Hidden] public Node? rect, tra;

    public void SetRectEnable(bool isEnable) { }
}
