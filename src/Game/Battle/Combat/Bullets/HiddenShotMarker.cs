namespace Lanternwood.Game;

/// <summary>Shows a shot that comes from behind the hero over him and his health bar: there it would vanish just before it hits.</summary>
public sealed class HiddenShotMarker : Component {
    /// <summary>The floor that the hero and his bar hide: to either side of him, and behind him.</summary>
    private const float Across = 1.8f, Behind = 5;

    [Authored] public Node mark = null!;

    protected override void OnLate() {
        if (GameManager.instance?.player is not { } hero || !hero.Alive() || Camera.Main is not { } camera) return;
        var offset = Node.Position - hero.Node.Position;
        mark.Active = MathF.Abs(offset.X) < Across && offset.Z is > 0 and < Behind;
        if (mark.Active) mark.Rotation = camera.Node.Rotation;
    }
}
