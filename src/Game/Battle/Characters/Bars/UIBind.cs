namespace Lanternwood.Game;

/// <summary>Carries a piece of screen that belongs to a thing in the room.</summary>
public sealed class UIBind : Component {
    public Node? rect, tra;

    /// <summary>Hangs a copy below this object.</summary>
    public Node AutoSetParentByPrb(Template template) {
        tra = template.Make(Node, static copy => copy.LocalPosition = Vector3.UnitY);
        tra.SiblingIndex = 0;
        return tra;
    }

    /// <summary>Hangs a copy on the screen, below all else.</summary>
    public Node AutoSetRectByPrb(Template template) {
        rect = template.Make(Node.Named("Canvas"));
        rect.SiblingIndex = 0;
        return rect;
    }

    public void SetRectEnable(bool isEnable) {
        if (tra.Alive()) tra.Active = isEnable;
    }

    public void ClearRect() {
        if (tra.Alive()) tra.Destroy();
    }
}
