namespace Lanternwood.Game;

/// <summary>Sits beside a bullet that flies in volleys, and tells it what to do when. It begins anew with each flight.</summary>
public sealed class BulletController : FixedMainLoop {
    public BulletBase bullet = null!;
    /// <summary>Phase of the weave, in radians.</summary>
    public float angel;

    protected override void OnEnabled() => Init();

    public override void Init() {
        base.Init();
        bullet = Node.Get<BulletBase>()!;
        bullet.Init();
    }

    protected override void OnDisabled() {
        ClearAll();
        base.OnDisabled();
    }

    public void SetDamage(float bulletSpeed, int finalDamage, CharacterEnemy enemy) {
        bullet.speed = bulletSpeed;
        bullet.finalDamageInfo = new DamageInfo(finalDamage, enemy, canThorns: true, canSuckBlood: true).RollAs(DamageSource.EnemyBullet);
    }

    /// <summary>Copies of the bullet, turned by so many degrees. They have neither speed nor damage yet.</summary>
    public List<BulletController> Split(params ReadOnlySpan<float> eulers) {
        var copies = new List<BulletController>();
        foreach (float euler in eulers) {
            if (bullet.Clone() is not { } copy) continue;
            copy.Turn(0, euler, 0);
            copies.Add(copy.Get<BulletController>()!);
        }
        return copies;
    }

    /// <summary>So many copies, spread evenly over a range of degrees.</summary>
    public List<BulletController> Split(int precision, float beginRange = 90, float endRange = 450) =>
        Split([.. Enumerable.Range(0, precision).Select(i => (endRange - beginRange) / precision * i)]);

    /// <summary>Parks the bullet, for good or for so many milliseconds.</summary>
    public void Wait(int resumeTime = 0) {
        float before = bullet.speedScale;
        bullet.speedScale = 0;
        if (resumeTime > 0) Push(resumeTime, () => bullet.speedScale = before);
    }

    /// <summary>Swings to both sides once in <paramref name="T"/> milliseconds.</summary>
    public void SinT(int T, float maxOffest, bool flip = false) {
        angel = 0;
        int end = timer + T;
        onFixedUpdate += () => {
            if (timer > end) return;
            float phase = angel + Time.StepLength * MathF.Tau * (1000f / T);
            Node.Position += Node.Right * ((MathF.Sin(phase) - MathF.Sin(angel)) * (flip ? -maxOffest : maxOffest));
            angel = phase;
        };
    }

    public void RecycleSelf() {
        if (Node.Active) ObjectPool.GetInstance().RecycleObj(Node);
    }
}
