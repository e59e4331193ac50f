namespace Lanternwood.Game;

/// <summary>Lets a bullet weave from side to side.</summary>
public sealed class OffsetTimeBullet : Component {
    /// <summary>Farthest shift in one step.</summary>
    [Authored] public float maxOffset = 0.3f;
    public float curOffset;
    [Authored] public float speed = 1;
    public bool isSub;

    protected override void OnEnabled() {
        isSub = false;
        curOffset = -maxOffset;
    }

    protected override void OnStep() {
        curOffset = Math.Clamp(curOffset + (isSub ? -speed : speed) * Time.StepLength, -maxOffset, maxOffset);
        if (MathF.Abs(curOffset) == maxOffset) isSub = curOffset > 0;
        Node.Position += Node.Right * curOffset;
    }
}
