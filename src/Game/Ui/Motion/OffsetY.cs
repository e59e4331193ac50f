namespace Lanternwood.Game;

/// <summary>One piece of an endless strip: moves against its up axis, and starts again from below once it is past the top.</summary>
public sealed class OffsetY : Component {
    private const float Length = 1560;

    [Authored] public float speed = 50;

    protected override void OnFrame() {
        Node.Position -= Node.Up * (speed * Time.Delta);
        if (Node.LocalPosition.Y >= Length) Node.LocalPosition = new(0, -Length, 0);
    }
}
