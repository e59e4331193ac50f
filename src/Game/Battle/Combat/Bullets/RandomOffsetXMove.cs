namespace Lanternwood.Game;

/// <summary>Lets a bullet drift sideways at random.</summary>
public sealed class RandomOffsetXMove : Component {
    /// <summary>The drift is counted in units for each frame at this rate.</summary>
    private const float FramesPerSecond = 60;

    public float maxOffset = 1, curOffset;

    protected override void OnStart() {
        maxOffset = 3;
        curOffset = 0;
    }

    protected override void OnFrame() {
        float frames = Time.Delta * FramesPerSecond;
        curOffset -= frames * Time.StepLength * Rng.Game.Range((-maxOffset - curOffset) / 3, (maxOffset - curOffset) / 3);
        Node.Position += Node.Right * (curOffset * frames);
    }
}
