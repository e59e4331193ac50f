namespace Lanternwood.Game;

/// <summary>A button that sets a hit type.</summary>
public sealed class TestScript : Component {
    [Authored] public HitType hitType;

    [Operation] public void Send() => hitType = HitType.Stone;
}
