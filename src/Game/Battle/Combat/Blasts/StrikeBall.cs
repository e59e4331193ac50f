namespace Lanternwood.Game;

/// <summary>A warning mark on the floor. When its time is over, a blast or a comet strikes there.</summary>
public class StrikeBall : Component {
    /// <summary>Just above the tiles.</summary>
    public const float Height = 0.2f;
    private const float CometDistance = 45;

    [Authored] public float waitTime = 1.5f;
    [Authored] public Template? explosion;
    public float spawnTime;
    public DamageInfo damageInfo;
    public bool haveSound = true;
    [Authored] public SummonCometInfo summonCometInfo;
    [Authored] public StrikeType strikeType;

    protected override void OnEnabled() => spawnTime = Time.Now;

    protected override void OnFrame() {
        if (Time.Now - spawnTime >= waitTime) DoSummon();
    }

    public void DoSummon() {
        if (strikeType == StrikeType.Comet) SummonComet();
        else SummonExplosion();
        if (Node.Active) ObjectPool.GetInstance().RecycleObj(Node);
    }

    public void SummonExplosion() {
        if (explosion is null || ObjectPool.GetInstance().GetObj(explosion.Name, Node.Position, Quaternion.Identity)?.Get<ExplosionBase>() is not { } blast) return;
        blast.FinalDamageInfo = damageInfo;
        if (blast.explosionBaseType == ExplosionBaseType.Explosion) blast.soundType = haveSound ? BlastSound.Bang : BlastSound.Silent;
    }

    public void SummonComet() {
        if (summonCometInfo.CometObj is not { } template) return;
        var ground = Node.Position.Flat();
        var offset = Vector3.Transform(Vector3.UnitX, Space.Turn(0, 0, summonCometInfo.angle)) * CometDistance;
        if (ObjectPool.GetInstance().GetObj(template.Name, ground + offset, Space.LookRotation(-offset)!.Value)?.Get<BulletBase>() is not { } comet) return;
        comet.finalDamageInfo = damageInfo;
        comet.speedScale = Rng.Game.Range(0.8f, 1.2f);
        comet.onHit += static () => MusicManager.PlaySoundA("Sound/elsa_hit_3");
        comet.Init();
    }
}
