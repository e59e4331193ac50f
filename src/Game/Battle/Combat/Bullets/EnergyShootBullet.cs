namespace Lanternwood.Game;

/// <summary>The hero's charged shot, which goes through everyone; or the prank that rides under a lob and hurts whom it passes.</summary>
public sealed class EnergyShootBullet : BulletBase {
    private const int Energy = 1, Prank = 2;
    private const float Force = 25;

    [Authored] public int bulletType = Energy;
    /// <summary>The lob that a prank hangs under.</summary>
    public BulletBase? sourceBullet;
    /// <summary>Between the two.</summary>
    [Authored] public List<UVChainLightning> uVChainLightnings = [];

    public override void Init(object? arg = null) {
        base.Init(arg);
        if (bulletType != Prank) return;
        foreach (var lightning in uVChainLightnings) {
            lightning.start = sourceBullet?.Node;
            lightning.target = Node;
        }
    }

    public override void HitEvent(in Contact collision) {
        var fighter = collision.Node.Get<CharacterBase>();
        if (bulletType == Prank) fighter?.TakeDamage(finalDamageInfo);
        else if (bulletType != Energy) return;
        else if (fighter is null) {
            Recycle();
            ParticleManager.PlayParticle_BulletHit(BulletEffectType.DartBullet, collision.Point);
        }
        else {
            // It loses strength before the first hit already.
            finalDamageInfo.ChangeDamageByScale(BasisOf(Skill_Type.ENERGY_SHOOT));
            fighter.TakeDamage(finalDamageInfo);
            if (fighter is not CharacterEnemy { isSprint: true }) fighter.BeatBack(Node.Forward * (GameManager.instance.player.beatBack * Force));
        }
    }

    protected override void OnDisabled() {
        this.RemoveEventListener();
        base.OnDisabled();
    }
}
