namespace Lanternwood.Game;

/// <summary>Sits beside a bullet that flies in volleys, and tells it what to do when. It begins anew with each flight.</summary>
public sealed class BulletController : FixedMainLoop {
    public BulletBase bullet = null!;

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
        bullet.finalDamageInfo = new(finalDamage, enemy, canThorns: true, canSuckBlood: true) { SourceType = DamageSource.EnemyBullet };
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
}
