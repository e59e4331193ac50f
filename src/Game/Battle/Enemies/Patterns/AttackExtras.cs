namespace Lanternwood.Game;

/// <summary>
/// What the running attack gives to the shots it fires and the hits it deals. It ends with the attack; bullets on their way keep it.
/// </summary>
public struct AttackExtras() {
    public BulletSplitInfo tempSplitInfo;
    public BulletFollowInfo tempBulletFollowInfo;
    /// <summary>Seconds that a bullet flies; below 0 as long as its template says.</summary>
    public float tempLifeTime = -1;
    public TempOnHitEvent tempOnHitEvent;
    /// <summary>What its hits leave on the hero.</summary>
    public AdditionInfo? tempAddition;

    /// <summary>Call it before the bullet starts.</summary>
    public readonly void GiveTo(BulletBase bullet) {
        TryAddSplit(bullet);
        bullet.followInfo = tempBulletFollowInfo;
        if (tempLifeTime > 0) bullet.lifeTime.finalValue = tempLifeTime;
    }

    private readonly void TryAddSplit(BulletBase bullet) {
        if (!tempSplitInfo.canSplit.finalValue) return;
        var split = tempSplitInfo;
        if (split.splitDelay < 0) bullet.onHit += Split;
        else {
            // One that flies on must not split again in every step.
            bool isDone = false;
            bullet.onFixedUpdate += () => {
                if (isDone || Time.Now <= bullet.spwanTime + split.splitDelay) return;
                isDone = true;
                Split();
            };
        }

        void Split() => bullet.Split(split.num, split.scale, split.splitCount, split.splitDelay);
    }

    /// <summary>Call it after the bullet has started, so that its own split comes first.</summary>
    public readonly void AddOnHitTo(BulletBase bullet) {
        if (tempOnHitEvent is ( { } method, var argument)) bullet.onHit += () => method(bullet, argument);
    }
}
