namespace Lanternwood.Game;

/// <summary>
/// An area that hurts or slows whoever stands in it: a blast, a cloud, a burning patch. Whoever makes it takes it from the pool and
/// gives it a hit, whose source says which side it is for. It acts for a while, and goes when its effect has played.
/// </summary>
public class ExplosionBase : Component {
    private const float Height = 0.1f;
    private const int ThunderReach = 12;

    /// <summary>Seconds in which it acts, and in which a looping effect plays.</summary>
    [Authored] public float aliveTime;
    /// <summary>Of its sphere, which skills may enlarge for one use; 0 for the collider's own.</summary>
    [Authored] public float radius;
    [Authored] public ExplosionBaseType explosionBaseType;
    [Authored] public ElementAttribute elementAttribute;
    /// <summary>Seconds between two hits on one fighter; for the hero's fire and thunder also before the first.</summary>
    [Authored] public float damageCd = 10;
    /// <summary>Seconds between two doses of poison for one fighter.</summary>
    [Authored] public float additionEffectCD = 3;
    /// <summary>What a slowing area takes off the speed, and what ice does.</summary>
    [Authored] public float speedDown, speedDownScale;
    [Authored] public BlastSound soundType = BlastSound.Bang;
    /// <summary>Tag of those it acts on.</summary>
    public string toTag = "";
    public SpeedDownInfo speedDownInfo;
    public float spawnTime;
    /// <summary>Strength of its element.</summary>
    public DamageScaleAndDuration sAndT;
    public int damageCount;
    /// <summary>Pushes those inside away from its middle.</summary>
    [Authored] public int beatBackValue;
    public Collider? collider;
    public SphereCollider? sphereCollider;
    /// <summary>Fires this skill of every enemy when someone steps in; -1 for none.</summary>
    [Authored] public int triggerAutoSkillIndex = -1;
    [Authored] public List<ExplosionAdditionInfo> additionsOnStay = [];

    private readonly List<CharacterBase> slowed = [];
    private DamageInfo finalDamageInfo;
    private (float AliveTime, BlastSound SoundType, DamageScaleAndDuration Strength) authored;
    private float effectLength;
    private bool isLasting, hasBegun;

    /// <summary>The hit it deals. Its source says which side it hurts.</summary>
    public DamageInfo FinalDamageInfo {
        get => finalDamageInfo;
        set {
            finalDamageInfo = value;
            bool hurtsHero = value.source is null or CharacterEnemy;
            toTag = hurtsHero ? "Player" : "Enemy";
            if (hurtsHero && elementAttribute != ElementAttribute.NULL) sAndT.damageScale = CharacterBase.UsualScale(elementAttribute);
            speedDownInfo = new() { source = value.source, from = Node };
            if (explosionBaseType == ExplosionBaseType.SpeedDown) speedDownInfo.speedDown = speedDown;
            if (elementAttribute == ElementAttribute.ICE) speedDownInfo.speedDownScale = speedDownScale;
        }
    }

    protected override void OnCreated() {
        collider = Get<Collider>();
        sphereCollider = collider as SphereCollider;
        if (radius == 0) radius = sphereCollider?.Radius ?? 0;
        else sphereCollider?.Radius = radius;
        foreach (var particles in Node.GetAllBelow<Particles>(inactive: true)) {
            isLasting |= particles.Loop;
            effectLength = MathF.Max(effectLength, particles.Lifetime.Y);
        }
        authored = (aliveTime, soundType, sAndT);
    }

    protected override void OnEnabled() {
        if (MapManager.instance?.trashPool is { } trash) Node.SetParent(trash);
        Node.Position = Node.Position.Flat(Height);
        spawnTime = Time.Now;
        hasBegun = false;
        collider?.Enabled = true;
    }

    protected override void OnStep() {
        if (!hasBegun) {
            // Not when it is enabled: its maker sets duration and sound after that.
            hasBegun = true;
            PlaySound();
            if (isLasting) MapManager.instance?.CheckRepeatedExist(this);
        }
        float age = Time.Now - spawnTime;
        if (age >= aliveTime) {
            collider?.Enabled = false;
            ReleaseAll();
        }
        if (age >= (isLasting ? aliveTime : effectLength)) Recycle();
    }

    private void PlaySound() {
        if (explosionBaseType != ExplosionBaseType.Explosion || soundType == BlastSound.Silent) return;
        MusicManager.PlaySound(soundType == BlastSound.Bang ? "Sound/sound_hit_4" : "Sound/sound_hit_16");
    }

    protected override void OnTriggerEnter(Collider other) {
        if (other.Node.Tag == toTag && other.Node.Get<CharacterBase>() is { } fighter) {
            if (explosionBaseType == ExplosionBaseType.DeathIce)
                fighter.PropertyDamage(ElementAttribute.ICE, CharacterBase.UsualScale(ElementAttribute.ICE));
            else if (explosionBaseType == ExplosionBaseType.Explosion) {
                if (elementAttribute == ElementAttribute.NULL) fighter.TakeDamage(finalDamageInfo);
                else if (elementAttribute == ElementAttribute.ICE) fighter.TakeIceDamage(sAndT.damageScale);
            }
            if (triggerAutoSkillIndex >= 0) TriggerAutoSkills();
        }
        if (Node.Tag == "Oil" && other.Node.Tag == "Burning") CatchFire();
    }

    private void TriggerAutoSkills() {
        foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) {
            if (enemy.Alive()) enemy.autoSkills?.TriggerAutoSkill(triggerAutoSkillIndex);
        }
    }

    private void CatchFire() {
        if (ObjectPool.GetInstance().GetObj("ExplosionBurning", Node.Position, Quaternion.Identity)?.Get<ExplosionBase>() is not { } fire) return;
        fire.FinalDamageInfo = finalDamageInfo;
        Recycle();
    }

    protected override void OnTriggerStay(Collider other) {
        if (other.Node.Tag != toTag || other.Node.Get<CharacterBase>() is not { } fighter) return;
        if (explosionBaseType == ExplosionBaseType.SpeedDown) Slow(fighter);
        else if (explosionBaseType == ExplosionBaseType.Explosion) Blast(fighter);
        if (elementAttribute == ElementAttribute.POISON && IsDue(fighter, additionEffectCD))
            fighter.PropertyDamage(ElementAttribute.POISON, sAndT.damageScale);
        foreach (var addition in additionsOnStay) {
            if (Time.Now - addition.lastAddTime <= addition.cd) continue;
            addition.lastAddTime = Time.Now;
            fighter.AdditionTrigger(new(addition.type) {
                damageScaleAndDuration = addition.damageScaleAndDuration,
                unitDuration = addition.unitDuration,
            });
        }
    }

    private void Blast(CharacterBase fighter) {
        if (toTag == "Player") {
            if (elementAttribute != ElementAttribute.POISON && IsDue(fighter, damageCd)) {
                finalDamageInfo.attribute = elementAttribute;
                fighter.TakeDamage(finalDamageInfo);
            }
        }
        else if (elementAttribute == ElementAttribute.ICE) Slow(fighter);
        else if (elementAttribute is ElementAttribute.FIRE or ElementAttribute.THUNDER
            && Time.Now - spawnTime >= damageCd
            && IsDue(fighter, damageCd)) {
            if (elementAttribute == ElementAttribute.FIRE) fighter.TakeFireDamage(sAndT.damageScale);
            else fighter.TakeThunderDamage(sAndT.damageScale, ThunderReach);
        }
        if (beatBackValue != 0) fighter.BeatBack(Space.Normalize(fighter.Node.Position - Node.Position) * beatBackValue);
    }

    /// <summary>Whether the fighter's cool-down for this element, shared by all areas, is over. If so, it starts again.</summary>
    private bool IsDue(CharacterBase fighter, float coolDown) {
        string key = elementAttribute switch {
            ElementAttribute.POISON => "POISON",
            ElementAttribute.FIRE => "FIRE",
            ElementAttribute.ICE => "ICE",
            ElementAttribute.THUNDER => "THUNDER",
            _ => "NULL",
        };
        if (Time.Now - fighter.injureTime.GetValueOrDefault(key, Time.Never) <= coolDown) return false;
        fighter.injureTime[key] = Time.Now;
        return true;
    }

    private void Slow(CharacterBase fighter) {
        fighter.TrySetSpeedDown(speedDownInfo);
        if (!slowed.Contains(fighter)) slowed.Add(fighter);
    }

    protected override void OnTriggerExit(Collider other) {
        if (other.Node.Get<CharacterBase>() is { } fighter && slowed.Remove(fighter)) fighter.TryClearSpeedDown(Node);
    }

    /// <summary>Ends all its slows: a disabled collider reports no exits.</summary>
    private void ReleaseAll() {
        foreach (var fighter in slowed) {
            if (fighter.Alive()) fighter.TryClearSpeedDown(Node);
        }
        slowed.Clear();
    }

    protected override void OnDisabled() {
        ReleaseAll();
        damageCount = 0;
        sphereCollider?.Radius = radius;
        (aliveTime, soundType, sAndT) = authored;
        foreach (var addition in additionsOnStay) addition.lastAddTime = Time.Never;
    }

    private void Recycle() {
        if (Node.Active) ObjectPool.GetInstance().RecycleObj(Node);
    }
}
