namespace Lanternwood.Game;

/// <summary>The key A rolls its node to 30 degrees and logs the angles.</summary>
public sealed class QuaternionTest : Component {
    public Quaternion rotation = Quaternion.Identity;

    protected override void OnFrame() {
        if (!Input.WentDown(Key.A)) return;
        rotation = Space.Turn(0, 0, 30);
        Node.Rotation = rotation;
        Log.Message($"{Space.Euler(rotation)}");
    }
}
