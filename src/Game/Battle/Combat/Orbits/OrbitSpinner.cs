namespace Lanternwood.Game;

/// <summary>Turns the holders of all that circles the hero at a steady rate, whichever way he faces.</summary>
[Order(10)] // After the hero has turned in this step.
public sealed class OrbitSpinner : Component, ISteady {
    [Authored] public Node? swords, balls;
    /// <summary>Degrees a second. Shields are children of this node itself.</summary>
    [Authored] public float shieldSpeed, swordSpeed, ballSpeed;

    protected override void OnStep() => Turn();
    protected override void OnLate() => Turn();

    /// <summary>All of them swing out and back together.</summary>
    [Operation]
    public void ReleaseAll() {
        foreach (var part in Node.GetAllBelow<BallSwordSkillBase>()) part.ReleaseSkill();
    }

    private void Turn() {
        Node.Rotation = Space.Yaw(Time.Turned(shieldSpeed));
        swords?.Rotation = Space.Yaw(Time.Turned(swordSpeed));
        balls?.Rotation = Space.Yaw(Time.Turned(ballSpeed));
    }
}
