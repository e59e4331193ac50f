namespace Lanternwood.Game;

/// <summary>Something that slows a fighter down: by an amount, or by a share of its speed, whichever is more.</summary>
public struct SpeedDownInfo {
    public CharacterBase? source;
    /// <summary>The object it comes from; the slow ends with it.</summary>
    public Node? from;
    public float speedDown, speedDownScale;
}
