namespace Lanternwood.Game;

// What a bullet leaves behind: smaller bullets, blasts, marks on the floor.
partial class BulletBase {
    private const float ChildColliderDelay = 0.1f;

    private void SplitByInfo() => Split(splitInfo.num, splitInfo.scale, splitInfo.splitCount, splitInfo.splitDelay, splitInfo.speed);

    private void SplitWhenDue() {
        if (Time.Now - spwanTime > splitInfo.splitDelay) SplitByInfo();
    }

    /// <summary>Sends children out to all sides. They split again until their generations are used up.</summary>
    public virtual void Split(int num, float damageScale = 1, int splitCount = 1, float splitDelay = -1, float speed = -1) {
        var next = new BulletSplitInfo { num = num, scale = damageScale, splitCount = splitCount - 1, splitDelay = splitDelay };
        for (int i = 0; i < num; i++) {
            if (SpawnChild(Node.Position, Node.Rotation * Space.Yaw(360f / num * i + 90), ChildColliderDelay, next) is not { } child) continue;
            child.speed = speed > 0 ? speed : this.speed;
            child.Init();
        }
        if (penetratScale <= 0) Recycle();
    }

    /// <summary>A bullet with a share of this one's damage. It cannot touch anything at first, or it would hit what this one has hit.</summary>
    /// <param name="next">How it splits again itself.</param>
    protected BulletBase? SpawnChild(Vector3 position, Quaternion rotation, float colliderDelay, BulletSplitInfo next) {
        if (ObjectPool.GetInstance().GetObj(splitBulletName, position, rotation)?.Get<BulletBase>() is not { } child) return null;
        var hit = finalDamageInfo;
        hit.ChangeDamageByScale(next.scale);
        child.finalDamageInfo = hit.RollAs(hit.source is CharacterEnemy ? DamageSource.EnemyBullet : DamageSource.Hero);
        child.collider?.Enabled = false;
        child.onFixedUpdate += () => {
            if (Time.Now - child.spwanTime > colliderDelay) child.collider?.Enabled = true;
        };
        if (next.splitCount > 0) {
            if (next.splitDelay < 0) child.onHit += SplitAgain;
            else child.onFixedUpdate += () => {
                if (Time.Now > child.spwanTime + next.splitDelay) SplitAgain();
            };
        }
        return child;

        void SplitAgain() => child.Split(next.num, next.scale, next.splitCount, next.splitDelay);
    }

    /// <summary>Leaves a blast with the bullet's damage.</summary>
    public void Explosion(string explosionPrbName) => Explode(explosionPrbName);

    protected ExplosionBase? Explode(string name) {
        if (ObjectPool.GetInstance().GetObj(name, Node.Position, Quaternion.Identity)?.Get<ExplosionBase>() is not { } explosion) return null;
        var hit = finalDamageInfo;
        if (hit.additionBuff is { additionType: AdditionType.Drag } drag) {
            hit.additionBuff = drag.Clone();
            hit.additionBuff.objectArgs = Node.Position;
        }
        explosion.FinalDamageInfo = hit;
        explosion.soundType = hitSound is null ? BlastSound.Bang : BlastSound.Silent;
        return explosion;
    }

    /// <summary>Leaves a mark from which something will strike.</summary>
    public void SummonStrike(string strikeBallName) {
        var mark = ObjectPool.GetInstance().GetObj(strikeBallName, Node.Position.Flat(StrikeBall.Height), Quaternion.Identity);
        if (mark?.Get<StrikeBall>() is not { } strike) return;
        strike.damageInfo = finalDamageInfo.RollAs(DamageSource.EnemyBullet);
        strike.haveSound = true;
    }

    /// <summary>Another bullet of this kind, at the same place.</summary>
    public Node? Clone() => ObjectPool.GetInstance().GetObj(Node.Name, Node.Position, Node.Rotation);
}
