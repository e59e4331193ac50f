namespace Lanternwood.Game;

/// <summary>Spins its node, a bullet or only its model.</summary>
public sealed class RotateBullet : Component {
    [Authored] public SpinAxis sd = SpinAxis.Forward;
    /// <summary>Degrees a second.</summary>
    [Authored] public float _RotationSpeed = 10;

    protected override void OnStep() {
        float turn = _RotationSpeed * Time.StepLength;
        if (sd == SpinAxis.Up) Node.Turn(0, turn, 0);
        else Node.Turn(0, 0, turn);
    }
}
