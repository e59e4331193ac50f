namespace Lanternwood.Engine;

/// <summary>Knows how large it would like to be; layouts and size fitters ask.</summary>
public interface ISized {
    /// <param name="width">The width it is given.</param>
    Vector2 PreferredSize(float width);
}
