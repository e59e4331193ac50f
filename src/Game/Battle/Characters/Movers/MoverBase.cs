namespace Lanternwood.Game;

/// <summary>Takes an enemy from place to place.</summary>
public class MoverBase : Component {
    private const float ReboundSpeed = 10;

    /// <summary>It goes after the hero, and so begins by moving.</summary>
    [Authored] public bool isFollow;
    public float speed;
    public Animator? anim;

    protected override void OnCreated() => anim = Node.GetBelow<Animator>(inactive: true);

    public virtual void MoverInit(float speed, float rSpeed, bool isFollow) => this.isFollow = isFollow;
    public virtual void MoveTo(Vector3 target) { }
    public virtual void FollowWith(Vector3 target) { }
    public virtual void SpeedChange(float curSpeed, float turnSpeed) { }
    /// <summary>One step of a charge straight ahead.</summary>
    public virtual void SprintTo(float sprintSpd) => Node.Position += Node.Forward * (sprintSpd * Time.StepLength);
    public virtual void Stop() { }
    public virtual void WarpTo(Vector3 pot) => Node.Position = pot;

    protected override void OnContactBegin(in Contact contact) {
        if (contact.Node.Tag == "Wall" && Node.Get<Body>() is { } body) body.Velocity = Space.Normalize(body.Velocity) * ReboundSpeed;
    }

    protected void Arrived() => anim?.SetBool("IsWalk", false);
}
