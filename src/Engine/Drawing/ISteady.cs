namespace Lanternwood.Engine;

/// <summary>
/// Places or turns its node in the world by itself, whatever the body does that carries it. Between two steps all below it is seen shifted
/// like that body, but not turned with it.
/// </summary>
public interface ISteady {
    /// <param name="carried">How far the body is seen from where it is.</param>
    Vector3 Shift(Vector3 carried) => carried;
}
