namespace Lanternwood.Game;

/// <summary>Draws the outline of a regular polygon.</summary>
public sealed class FlyTest : Component {
    [Authored] public int numberOfSides;
    [Authored] public float polygonRadius;
    [Authored] public Vector2 polygonCenter;

    protected override void OnFrame() {
        var outline = Node.GetOrAdd<Line>();
        outline.Closed = true;
        outline.WidthScale = 0.1f;
        outline.Points.Clear();
        for (int i = 0; i < numberOfSides; i++) {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / numberOfSides);
            outline.Points.Add(new(polygonCenter + polygonRadius * new Vector2(cos, sin), 0));
        }
    }
}
