namespace Lanternwood.Game;

/// <summary>An enemy's state machine: each state lasts its time, then chance decides.</summary>
public sealed class FSMAIController : FSMBaseController {
    private const int States = 3;
    /// <summary>In place of a duration: the state's own.</summary>
    private const float DefaultDuration = -1;
    private const float FirstRest = 1;
    private const float FirstWait = 0.5f;

    private float nextDuration = DefaultDuration;
    private bool isInEvent;

    public Dictionary<FSMStatus, float> statusMaxTime = [];
    /// <summary>Chance to attack after moving, and to move after resting.</summary>
    public float atkRage, actionRage;
    public CharacterEnemy enemy = null!;

    protected override void OnCreated() => enemy = Node.Get<CharacterEnemy>()!;

    public void AIInit(float idleTime, float moveTime, float atkTime, float atkRage, float actionRage) {
        statusMaxTime = new() { [FSMStatus.Idle] = idleTime, [FSMStatus.Move] = moveTime, [FSMStatus.BeAtk] = atkTime };
        this.atkRage = atkRage;
        this.actionRage = actionRage;
    }

    protected override void OnStart() {
        // In a guide room they begin at rest, and no blow pushes them.
        if (GameManager.instance.curLevelFloor is { isGuide: true }) {
            enemy.isUnMove = true;
            return;
        }
        if (LevelManager.instance.curSchemaType != SchemaType.NormalSchema && !enemy.IsUnseen) {
            Begin();
            return;
        }
        float wait = MathF.Max(LevelManager.instance.curSchemaType == SchemaType.NormalSchema ? FirstWait : 0, enemy.UnseenTime);
        ChangeStatusImmediately(FSMStatus.Idle, MathF.Max(FirstRest, wait + FirstWait));
        Tween.Timer(this, wait).OnComplete(Begin);
    }

    private void Begin() {
        if (!Gone) ChangeStatusImmediately(enemy.mover is { isFollow: true } ? FSMStatus.Move : FSMStatus.BeAtk);
    }

    protected override void OnFrame() {
        if (Time.Now >= nextTimePot) ChangeStatusImmediately(nextStatus, nextDuration);
    }

    /// <summary>Goes on to what is planned, without waiting for its time.</summary>
    public void ChangeStatus() => ChangeStatusImmediately(nextStatus);

    public override void ChangeStatusImmediately(FSMStatus targetStatus, float duration = DefaultDuration) {
        if (enemy.isDead || !enemy.canChangeStatus) return;
        if (isInEvent) {
            // A state that ends at once would call the next one for ever: that waits for the next frame.
            SetNextStatus(targetStatus, Time.Now);
            nextDuration = duration;
            return;
        }
        for (int skipped = 0; ; skipped++) {
            if (duration == DefaultDuration) duration = statusMaxTime.GetValueOrDefault(targetStatus);
            if (duration != 0) break;
            if (skipped == States) {
                Log.Error($"{enemy.Node.Source}: no state lasts any time, so it rests");
                (targetStatus, duration) = (FSMStatus.Idle, float.PositiveInfinity);
                break;
            }
            targetStatus = (FSMStatus)(((int)targetStatus + 1) % States);
            duration = DefaultDuration;
        }
        lastStatus = curStatus;
        curStatus = targetStatus;
        SetNextStatus(GetNextStatus(), Time.Now + duration);
        nextDuration = DefaultDuration;
        DoEvent();
    }

    public FSMStatus GetNextStatus() => curStatus switch {
        FSMStatus.Move => Rng.Game.Chance(atkRage) ? FSMStatus.BeAtk : FSMStatus.Move,
        FSMStatus.Idle => Rng.Game.Chance(actionRage) ? FSMStatus.Move : FSMStatus.Idle,
        _ => FSMStatus.Idle,
    };

    public override void DoEvent() {
        isInEvent = true;
        try {
            enemy.Stop();
            enemy.isAtking = false;
            switch (curStatus) {
                case FSMStatus.Idle: enemy.IdleEvent(); break;
                case FSMStatus.Move: enemy.MoveEvent(); break;
                case FSMStatus.BeAtk: enemy.BeAtkEvent(); break;
            }
        }
        finally { isInEvent = false; }
    }
}
