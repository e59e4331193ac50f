namespace Lanternwood.Game;

/// <summary>Flies straight, over everything.</summary>
public sealed class MoverFly : MoverBase {
    private const float TurnTime = 0.5f;

    private Tween turn;

    public float rSpeed;
    public Tween tw;
    /// <summary>It touches the hero, and pushes no further.</summary>
    public bool isStay;

    public override void MoverInit(float speed, float rSpeed, bool isFollow) {
        base.MoverInit(speed, rSpeed, isFollow);
        SpeedChange(speed, rSpeed);
    }

    public override void SpeedChange(float curSpeed, float turnSpeed) => (speed, rSpeed) = (curSpeed, turnSpeed);

    public override void MoveTo(Vector3 target) {
        Stop();
        turn.Kill();
        if (speed <= 0) return;
        if (Space.LookRotation((target - Node.Position).Flat()) is { } course) turn = Tween.Rotation(Node, course, TurnTime);
        tw = Tween.Timer(Node, Vector3.Distance(Node.Position, target) / speed).InSteps()
            .OnUpdate(() => Node.Position = Space.Towards(Node.Position, target, speed * Time.StepLength))
            .OnComplete(Arrived);
    }

    public override void FollowWith(Vector3 target) {
        if (Space.LookRotation((target - Node.Position).Flat()) is { } course)
            Node.Rotation = Quaternion.Slerp(Node.Rotation, course, Math.Clamp(Time.Delta * rSpeed / 90, 0, 1));
        if (!isStay) Node.Position = Space.Towards(Node.Position, target.Flat(Node.Position.Y), speed * Time.Delta);
    }

    /// <summary>Ends the move; a turn that has begun goes on.</summary>
    public override void Stop() => tw.Kill();

    protected override void OnContactBegin(in Contact contact) {
        if (contact.Node.Tag == "Player") isStay = true;
    }

    protected override void OnContactEnd(in Contact contact) {
        if (contact.Node.Tag == "Player") isStay = false;
    }
}
