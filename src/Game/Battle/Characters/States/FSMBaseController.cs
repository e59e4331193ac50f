namespace Lanternwood.Game;

/// <summary>What a fighter does now, what it does next, and when.</summary>
public abstract class FSMBaseController : Component {
    public FSMStatus curStatus, nextStatus, lastStatus;
    /// <summary>Game time of the next switch.</summary>
    public float nextTimePot;

    public virtual void ChangeStatusImmediately(FSMStatus targetStatus, float duration = -1) { }
    public virtual void DoEvent() { }
    public void SetNextStatus(FSMStatus status, float timePot) => (nextStatus, nextTimePot) = (status, timePot);
}
