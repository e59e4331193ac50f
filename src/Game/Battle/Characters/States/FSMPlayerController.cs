namespace Lanternwood.Game;

/// <summary>The hero's state machine: he walks while the stick is held, and attacks when it is let go.</summary>
public sealed class FSMPlayerController : FSMBaseController {
    private const int HistoryLength = 3;

    public CharacterPlayer player = null!;
    public JoyInfo joyInfo;
    public Vector2 dir;
    /// <summary>The last three states, the oldest first.</summary>
    public List<FSMStatus> stateStack = [];

    protected override void OnEnabled() {
        player = Node.Get<CharacterPlayer>()!;
        joyInfo = new() { joy = Node.FirstInScene<Joystick>(), enable = true, symbol = 1 };
        stateStack = [];
        Push();
    }

    protected override void OnStep() {
        if (player.isDead || joyInfo.joy is { Active: false }) return;
        dir = joyInfo.joy?.Direction ?? default;
        ChangeStatusByInput();
    }

    /// <summary>Does what the stick says, if anything may change now.</summary>
    public void ChangeStatusByInput() {
        if (!joyInfo.enable || !player.canChangeStatus || player.isDead) return;
        if (joyInfo.joy is { Held: true }) ChangeStatusImmediately(FSMStatus.Move);
        else if (curStatus == FSMStatus.Move || (curStatus == FSMStatus.BeAtk && player.canBeAtk)) ChangeStatusImmediately(FSMStatus.Idle);
        else if (curStatus == FSMStatus.Idle && EnemyManager.instance.enemyList.Count > 0) ChangeStatusImmediately(FSMStatus.BeAtk);
    }

    public override void ChangeStatusImmediately(FSMStatus targetStatus, float duration = -1) {
        Push(targetStatus);
        DoEvent();
    }

    public void Push() {
        if (stateStack.Count == HistoryLength) stateStack.RemoveAt(0);
        stateStack.Add(curStatus);
    }

    /// <summary>Takes a state on without doing what belongs to it.</summary>
    public void Push(FSMStatus status) {
        curStatus = status;
        Push();
    }

    public override void DoEvent() {
        if (curStatus != FSMStatus.Move) player.StopWalkSound();
        if (player.isDead) return;
        if (player.point.Alive()) player.point.Active = false;
        switch (curStatus) {
            case FSMStatus.Idle: player.IdleEvent(); break;
            case FSMStatus.Move: player.MoveEvent(dir.X * joyInfo.symbol, dir.Y * joyInfo.symbol); break;
            case FSMStatus.BeAtk: player.BeAtkEvent(); break;
        }
    }
}
