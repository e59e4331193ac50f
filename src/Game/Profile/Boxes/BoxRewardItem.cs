namespace Lanternwood.Game;

/// <summary>A small card of one reward.</summary>
public sealed class BoxRewardItem : Component {
    /// <summary>All that is seen of the card. While it is hidden the card keeps its place in the grid, so that no other one moves when it appears.</summary>
    [Authored] public Node face = null!;
    /// <summary>The icon, or for equipment the frame of its quality.</summary>
    [Authored] public Image icon1 = null!;
    /// <summary>The icon of a piece of equipment, and the finish that its quality lays over it.</summary>
    [Authored] public Image icon2 = null!, finishImg = null!;
    [Authored] public Text num = null!;

    public BoxUnit? boxUnit;

    /// <summary>Takes a card from the pool, hidden, and puts it last below the parent.</summary>
    public static BoxRewardItem? Make(string poolName, Node parent, BoxUnit unit) {
        var card = ObjectPool.GetInstance().GetObj(poolName, default, Quaternion.Identity, parent)?.Get<BoxRewardItem>();
        card?.Node.ToFront();
        card?.Init(unit);
        return card;
    }

    /// <summary>Fills the card and hides it.</summary>
    public void Init(BoxUnit unit) {
        boxUnit = unit;
        face.Active = false;
        Node.LocalScale = Vector3.One;
        var piece = unit.IsEquipment ? EquipInfo.Of(unit.id) : null;
        icon1.Picture = piece?.Frame ?? unit.Icon();
        // Pieces and props bring a frame of their own.
        icon1.Node.LocalScale = new(piece is not null || unit.type == BoxUnitType.Prop ? 1 : 0.7f);
        icon2.Node.Active = piece is not null;
        icon2.Picture = piece?.Icon;
        finishImg.Picture = piece?.Finish;
        num.Node.Active = unit.type != BoxUnitType.Prop;
        num.Value = $"X{unit.num}";
    }

    public void ShowAni() {
        face.Active = true;
        Get<Animator>()?.SetTrigger("ShowItem");
    }
}
