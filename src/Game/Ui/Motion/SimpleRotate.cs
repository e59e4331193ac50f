namespace Lanternwood.Game;

/// <summary>Turns about one axis by the same angle in every frame, also while the game is paused.</summary>
public sealed class SimpleRotate : Component {
    /// <summary>Degrees in 50 frames.</summary>
    [Authored] public float _RotationSpeed = 80;
    /// <summary>"x", "y", or anything else for z.</summary>
    [Authored] public string RotateShaft = "";
    [Authored] public bool isLocal;
    public Vector3 curRotation;

    protected override void OnStart() => curRotation = isLocal ? Node.LocalEuler : Node.Euler;

    protected override void OnLate() {
        var axis = RotateShaft switch { "x" => Vector3.UnitX, "y" => -Vector3.UnitY, _ => Vector3.UnitZ };
        curRotation += axis * (_RotationSpeed * Time.StepLength);
        if (isLocal) Node.LocalEuler = curRotation;
        else Node.Euler = curRotation;
    }
}
