namespace Lanternwood.Game;

/// <summary>Takes an enemy from place to place.</summary>
public class MoverBase : Component {
    public bool isFollow;
    [Hidden] public float speed;
    [Hidden] public Animator? anim;

    public virtual void MoverInit(float speed, float rSpeed, bool isFollow) { }
    public virtual void MoveTo(Vector3 target) { }
    public virtual void FollowWith(Vector3 target) { }
    public virtual void SpeedChange(float curSpeed, float turnSpeed) { }
    /// <summary>One step of a charge straight ahead.</summary>
    public virtual void SprintTo(float sprintSpd) { }
    public virtual void Stop() { }
    public virtual void WarpTo(Vector3 pot) { }
}
