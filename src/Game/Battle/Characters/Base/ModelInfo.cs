namespace Lanternwood.Game;

/// <summary>Where a fighter's model has its head and middle, from the feet, and how wide it is.</summary>
public struct ModelInfo {
    public Vector3 head, center;
    public float warpUpSize;
}
