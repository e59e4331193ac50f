namespace Lanternwood.Game;

/// <summary>Walks round what stands in the way.</summary>
public sealed class MoverGround : MoverBase {
    private const float InstantAcceleration = 10000;
    private const float LongestWatch = 10;
    private const float ArrivalDistance = 1;

    private Tween watch;

    public Agent? nav;

    public override void MoverInit(float speed, float rSpeed, bool isFollow) {
        base.MoverInit(speed, rSpeed, isFollow);
        nav = Node.GetOrAdd<Agent>();
        nav.Acceleration = InstantAcceleration;
        if (Node.Get<CapsuleCollider>() is { } capsule) (nav.Radius, nav.Height) = (capsule.Radius, capsule.Height);
        SpeedChange(speed, rSpeed);
    }

    public override void SpeedChange(float curSpeed, float turnSpeed) {
        speed = curSpeed;
        if (nav is not null) (nav.Speed, nav.AngularSpeed) = (curSpeed, turnSpeed);
    }

    public override void MoveTo(Vector3 target) {
        if (nav is not { Active: true }) return;
        watch.Kill();
        FollowWith(target);
        watch = Tween.Timer(Node, LongestWatch).InSteps().OnUpdate(() => {
            if (nav is not { Active: true, OnGrid: true }) watch.Kill();
            else if (Vector3.Distance(Node.Position, target) < nav.StoppingDistance + ArrivalDistance) {
                Stop();
                Arrived();
            }
        });
    }

    public override void FollowWith(Vector3 target) {
        if (nav is not { Active: true }) return;
        nav.Stopped = false;
        nav.Destination = target;
    }

    public override void Stop() {
        watch.Kill();
        if (nav is { Active: true, OnGrid: true }) nav.Stopped = true;
    }

    public override void WarpTo(Vector3 pot) => nav?.Warp(pot);
}
