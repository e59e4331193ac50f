namespace Lanternwood.Game;

/// <summary>Lets a bullet drift sideways as it likes.</summary>
public sealed class RandomOffsetXMove : Component {
    public float maxOffset = 1, curOffset;

    protected override void OnStart() {
        maxOffset = 3;
        curOffset = 0;
    }

    protected override void OnFrame() {
        curOffset -= Time.StepLength * Rng.Game.Range((-maxOffset - curOffset) / 3, (maxOffset - curOffset) / 3);
        Node.Position += Node.Right * curOffset;
    }
}
