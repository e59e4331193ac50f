namespace Lanternwood.Game;

/// <summary>
/// What only one hero has and does. It sits beside the <see cref="CharacterPlayer"/>, which calls these hooks; the defaults are those of
/// a hero who shoots straight.
/// </summary>
public abstract class HeroKit : Component {
    protected const uint BarrierMask = 1u << BattleLayers.Brrier;
    protected const uint WaterMask = 1u << BattleLayers.Water;
    private const float SightHeight = 0.5f;
    private const float ShieldPushRadius = 9;

    /// <summary>Played with each volley, and when one of its straight shots hits an enemy.</summary>
    [Authored] public SoundClip? volleySound, shotHitSound;

    protected CharacterPlayer Hero { get; private set; } = null!;

    protected static SkillManager Skills => SkillManager.instance;

    /// <summary>Walking does not end the attack that runs now.</summary>
    public virtual bool AttacksWhileWalking => false;
    /// <summary>Added to the factor on the attack value.</summary>
    public virtual float AttackBonus => 0;
    /// <summary>Added to the factor on each element.</summary>
    public virtual float ElementBonus => 0;
    /// <summary>Added to the walking speed.</summary>
    public virtual float SpeedBonus => 0;
    /// <summary>Seconds taken off the attack interval.</summary>
    public virtual float AttackIntervalCut => 0;

    /// <summary>At the start of a run.</summary>
    public virtual void Init(CharacterPlayer hero) => Hero = hero;

    /// <summary>At the end of the hero's frame.</summary>
    public virtual void Tick() { }

    /// <summary>Shows or hides the charge mark; each frame while the hero has a charge time and a mark.</summary>
    public virtual void ShowCharge(Node mark, bool isReady) { }

    /// <summary>Whom to attack; there is at least one enemy.</summary>
    public virtual CharacterEnemy? ChooseTarget(EnemyManager enemies) => NearestInSight(enemies, BarrierMask);

    public virtual void OnTargetChosen(CharacterEnemy target, bool isNew) { }

    /// <summary>The hero stands, is ready and has a target.</summary>
    public virtual void StartAttack() => Hero.NormalAttack();

    /// <summary>Number of the coming attack's clip.</summary>
    public virtual int ChooseClip(int ordinaryClip) => ordinaryClip;

    /// <summary>Before the entry of an attack event runs.</summary>
    public virtual void OnAttackEvent(int index) { }

    public virtual void OnAttackEnd() { }

    /// <summary>Adds sound and look to a hit that counts as an attack or a skill.</summary>
    public virtual void AddHitEffects(ref DamageInfo hit) { }

    /// <summary>A shot is about to start.</summary>
    public virtual void PrepareShot(BulletBase bullet) { }

    /// <summary>A shot has been started; it may carry one of the run's buffs.</summary>
    public virtual void OnShot(BulletBase bullet, AdditionInfo? buff) { }

    public virtual void OnHurt() { }

    /// <summary>The nearest enemy with nothing in the line of sight; if all are hidden, the nearest.</summary>
    /// <param name="alwaysSeen">Enemies nearer than this need no line of sight.</param>
    protected CharacterEnemy NearestInSight(EnemyManager enemies, uint blockers, float alwaysSeen = 0) {
        var all = enemies.enemyList;
        if (all.Count == 1) return all[0];
        var eye = Node.Position.Flat(SightHeight);
        for (int i = 0; i < all.Count; i++) {
            float distance = enemies.enemyDisList[i];
            if (distance < alwaysSeen) return all[i];
            if (!Physics.Ray(eye, all[i].Node.Position.Flat(SightHeight) - eye, distance, blockers, out _)) return all[i];
        }
        return all[0];
    }

    /// <summary>A blow at close range: it hurts, and knocks the enemy away from the hero.</summary>
    protected void Strike(CharacterBase enemy, DamageInfo hit, bool isJumpAtk = false) {
        enemy.TakeDamage(hit, isJumpAtk);
        enemy.BeatBack(Space.Normalize(enemy.Node.Position - Node.Position) * Hero.beatBack);
    }

    /// <summary>Shows a shield bursting, and returns the enemies that it reaches.</summary>
    protected List<CharacterBase> ShieldPush() {
        ParticleManager.PlayParticle("IceShieldPush", Node.Position.Flat(1), Node.Rotation);
        return Hero.EnemiesAround(ShieldPushRadius);
    }
}
