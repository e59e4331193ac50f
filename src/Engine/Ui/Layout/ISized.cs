namespace Lanternwood.Engine;

/// <summary>Has a preferred size, for layouts and size fitters.</summary>
public interface ISized {
    /// <param name="width">The width it is given.</param>
    Vector2 PreferredSize(float width);
}
