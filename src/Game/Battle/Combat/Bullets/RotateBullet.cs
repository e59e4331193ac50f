namespace Lanternwood.Game;

/// <summary>Spins its node, a bullet or only its model.</summary>
public sealed class RotateBullet : Component {
    /// <summary>1 about the upright axis, else about the course.</summary>
    [Authored] public int sd = 2;
    [Authored] public float _RotationSpeed = 10;

    protected override void OnStep() {
        float turn = _RotationSpeed * Time.StepLength;
        if (sd == 1) Node.Turn(0, turn, 0);
        else Node.Turn(0, 0, turn);
    }
}
