namespace Lanternwood.Engine;

/// <summary>Makes its widget as large as its text, picture or layout wants to be.</summary>
[Order(-1)]
public sealed class SizeFitter : LayoutPart {
    [Authored] public bool Width;
    [Authored] public bool Height = true;
    /// <summary>Added to what is wanted.</summary>
    [Authored] public Vector2 Extra;
    [Authored] public Vector2 Least;

    internal Vector2 Fitted(Vector2 size) {
        float width = Width ? float.PositiveInfinity : size.X - Extra.X;
        Vector2 wanted = default;
        foreach (var part in Node.ComponentList) {
            if (part is ISized sized && part.Enabled) wanted = Vector2.Max(wanted, sized.PreferredSize(width));
        }
        wanted = Vector2.Max(wanted + Extra, Least);
        return new(Width ? wanted.X : size.X, Height ? wanted.Y : size.Y);
    }

    protected internal override void Arrange(Rect rect) => rect.Size = Fitted(rect.Size);
}
