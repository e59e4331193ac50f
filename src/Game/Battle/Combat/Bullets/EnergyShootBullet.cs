namespace Lanternwood.Game;

/// <summary>The hero's charged shot, which goes through everyone; or the rider that hangs under a lob and hurts whom it passes.</summary>
public sealed class EnergyShootBullet : BulletBase {
    private const float PushFactor = 25;

    [Authored] public EnergyBulletType bulletType = EnergyBulletType.Energy;
    /// <summary>The lob that a rider hangs under.</summary>
    public BulletBase? sourceBullet;
    /// <summary>Drawn between the lob and its rider.</summary>
    [Authored] public List<UVChainLightning> uVChainLightnings = [];

    /// <summary>The push is faster than the shot, which would else catch up with the same enemy again and again.</summary>
    private readonly List<CharacterBase> alreadyHit = [];

    public override void Init(object? arg = null) {
        base.Init(arg);
        if (bulletType != EnergyBulletType.Rider) return;
        foreach (var lightning in uVChainLightnings) lightning.Join(sourceBullet!.Node, Node);
    }

    public override void HitEvent(in Contact collision) {
        var fighter = collision.Node.Get<CharacterBase>();
        if (bulletType == EnergyBulletType.Rider) fighter?.TakeDamage(finalDamageInfo);
        else if (fighter is not null) Pierce(fighter);
        else {
            Recycle();
            ParticleManager.PlayParticle_BulletHit(BulletEffectType.DartBullet, collision.Point);
        }
    }

    private void Pierce(CharacterBase fighter) {
        if (alreadyHit.Contains(fighter)) return;
        alreadyHit.Add(fighter);
        // It loses strength before the first hit already.
        finalDamageInfo.ChangeDamageByScale(BasisOf(Skill_Type.ENERGY_SHOOT));
        fighter.TakeDamage(finalDamageInfo);
        if (fighter is not CharacterEnemy { isSprint: true }) fighter.BeatBack(Node.Forward * (GameManager.instance.player.beatBack * PushFactor));
    }

    protected override void OnDisabled() {
        alreadyHit.Clear();
        this.RemoveEventListener();
        base.OnDisabled();
        // A rider is switched off with its lob, and would wake up again with it.
        if (bulletType == EnergyBulletType.Rider && !Node.Gone) Recycle();
    }
}
