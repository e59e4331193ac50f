namespace Lanternwood.Game;

/// <summary>A warning mark on the floor. When its time is over, a blast or a comet strikes there.</summary>
public class StrikeBall : Component {
    /// <summary>Just above the tiles.</summary>
    public const float Height = 0.2f;

    [Authored] public float waitTime = 1.5f;
    [Authored] public Template? explosion;
    public float spawnTime;
    public DamageInfo damageInfo;
    public bool haveSound = true;
    [Authored] public SummonCometInfo summonCometInfo;
    [Authored] public StrikeType strikeType;

    protected override void OnEnabled() {
        // Cleared with the room, or it would strike in the next one.
        if (MapManager.instance?.trashPool is { } trash) Node.SetParent(trash);
        spawnTime = Time.Now;
    }

    protected override void OnFrame() {
        if (Time.Now - spawnTime >= waitTime) DoSummon();
    }

    public void DoSummon() {
        if (strikeType == StrikeType.Comet) SummonComet();
        else SummonExplosion();
        if (Node.Active) ObjectPool.GetInstance().RecycleObj(Node);
    }

    public void SummonExplosion() {
        if (explosion is null
            || ObjectPool.GetInstance().GetObj(explosion.Name, Node.Position, Quaternion.Identity)?.Get<ExplosionBase>() is not { } blast)
            return;
        blast.FinalDamageInfo = damageInfo;
        if (blast.explosionBaseType == ExplosionBaseType.Explosion) blast.soundType = haveSound ? BlastSound.Bang : BlastSound.Silent;
    }

    public void SummonComet() {
        if (summonCometInfo.CometObj is not { } template) return;
        if (BulletHigh.CometAt(Node.Position.Flat(), template.Name, summonCometInfo.angle) is not { } comet) return;
        comet.finalDamageInfo = damageInfo;
        comet.speedScale = Rng.Game.Range(0.8f, 1.2f);
        if (haveSound) comet.onHit += static () => MusicManager.PlaySoundA("Sound/elsa_hit_3");
        comet.Init();
    }
}
