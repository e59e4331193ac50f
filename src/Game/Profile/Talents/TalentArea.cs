namespace Lanternwood.Game;

/// <summary>Fills the star between the middle of the talent chart and its markers.</summary>
public sealed class TalentArea : Graphic {
    private const float EdgeWidth = 5;

    /// <summary>In order around the middle. Each lies in an axis that is this node's sibling.</summary>
    [Authored] public List<Node> markers = [];
    [Authored] public Color edge = Color.White;

    protected override void Paint(Painter painter) {
        for (int i = 0; i < markers.Count; i++) painter.Triangle(Vector2.Zero, Corner(i), Corner(i + 1), Color);
        for (int i = 0; i < markers.Count; i++) {
            var (from, to) = (Corner(i), Corner(i + 1));
            var side = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X)) * (EdgeWidth / 2);
            painter.Triangle(from - side, from + side, to + side, edge);
            painter.Triangle(from - side, to + side, to - side, edge);
        }
    }

    private Vector2 Corner(int index) {
        var marker = markers[index % markers.Count];
        return (marker.LocalPosition + marker.Parent!.LocalPosition - Node.LocalPosition).AsVector2();
    }
}
