namespace Lanternwood.Game;

/// <summary>Turns evenly. In world space it ignores what else turns the node.</summary>
public sealed class Rotate : Component {
    /// <summary>Degrees a second about each axis.</summary>
    [Authored] public Vector3 rotate;
    /// <summary>Stands still while the game is paused.</summary>
    [Authored] public bool isPause = true;
    [Authored] public bool isLocal;

    private Quaternion lastRotation;

    protected override void OnCreated() => lastRotation = Node.Rotation;

    protected override void OnLate() {
        var step = Space.Turn(rotate * (ExTools.GetUnScaledDeltaTime() * (isPause ? Time.Scale : 1)));
        if (isLocal) {
            Node.LocalRotation = Quaternion.Normalize(Node.LocalRotation * step);
            return;
        }
        lastRotation = Quaternion.Normalize(lastRotation * step);
        Node.Rotation = lastRotation;
    }
}
