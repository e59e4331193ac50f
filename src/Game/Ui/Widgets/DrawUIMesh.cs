namespace Lanternwood.Game;

/// <summary>A filled polygon between five nodes.</summary>
public sealed class DrawUIMesh : Graphic {
    /// <summary>The canvas.</summary>
    [Authored] public Node root = null!;
    [Authored] public List<Node> pos = [];

    protected override void OnFrame() => Node.Position = Vector3.Zero;

    protected override void Paint(Painter painter) {
        painter.Triangle(Corner(0), Corner(1), Corner(2), Color);
        painter.Triangle(Corner(2), Corner(3), Corner(4), Color);
        painter.Triangle(Corner(2), Corner(4), Corner(0), Color);
    }

    private Vector2 Corner(int index) => (pos[index].Position / root.LocalScale).AsVector2();
}
