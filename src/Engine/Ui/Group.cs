namespace Lanternwood.Engine;

/// <summary>Fades and blocks all below it at once.</summary>
public sealed class Group : Component {
    [Authored] public float Alpha = 1;
    /// <summary>Off: no widget below reacts, yet touches still stop at them.</summary>
    [Authored] public bool Interactable = true;
    /// <summary>Off: touches go through to what lies behind.</summary>
    [Authored] public bool Touchable = true;
}
