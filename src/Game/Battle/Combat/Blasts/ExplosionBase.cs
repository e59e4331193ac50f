namespace Lanternwood.Game;

/// <summary>
/// An area that hurts or slows whoever stands in it: a blast, a cloud, a burning patch. Whoever makes it takes it from the pool and
/// gives it a hit, whose source says which side it is for. It acts for a while, and goes when its effect has played.
/// </summary>
public class ExplosionBase : Component {
    private const float Height = 0.1f;
    private const int ThunderTargets = 12;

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
    /// <summary>1 and 2 sound, 3 is silent.</summary>
    [Authored] public int soundType = 1;
    /// <summary>Tag of those it acts on.</summary>
    public string toTag = "";
    public SpeedDownInfo speedDownInfo;
    public float spawnTime;
    /// <summary>Strength of its element.</summary>
    [Authored] public DamageScaleAndDuration sAndT;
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
    private (float AliveTime, int SoundType, DamageScaleAndDuration Strength) made;
    private float effectLength;
    private bool isLasting, isSet;

    /// <summary>The hit it deals. Its source says which side it hurts.</summary>
    public DamageInfo FinalDamageInfo {
        get => finalDamageInfo;
        set {
            finalDamageInfo = value;
            bool hurtsHero = value.source is null or CharacterEnemy;
            toTag = hurtsHero ? "Player" : "Enemy";
            if (hurtsHero && elementAttribute != ElementAttribute.NULL) {
                sAndT.damageScale = elementAttribute switch { ElementAttribute.POISON => 0.1f, ElementAttribute.FIRE => 0.06f, _ => 0.2f };
            }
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
        foreach (var particles in Node.GetAllBelow<Particles>(true)) {
            isLasting |= particles.Loop;
            effectLength = MathF.Max(effectLength, particles.Lifetime.Y);
        }
        made = (aliveTime, soundType, sAndT);
    }

    protected override void OnEnabled() {
        if (MapManager.instance?.trashPool is { } trash) Node.SetParent(trash);
        Node.Position = Node.Position.Flat(Height);
        spawnTime = Time.Now;
        isSet = false;
        collider?.Enabled = true;
    }

    protected override void OnStep() {
        if (!isSet) {
            // Only now its maker has said how long, and how loud.
            isSet = true;
            if (explosionBaseType == ExplosionBaseType.Explosion && soundType is 1 or 2) MusicManager.PlaySound(soundType == 1 ? "Sound/sound_hit_4" : "Sound/sound_hit_16");
            if (isLasting) MapManager.instance?.CheckRepeatedExist(this);
        }
        float age = Time.Now - spawnTime;
        if (age >= aliveTime) {
            collider?.Enabled = false;
            ReleaseAll();
        }
        if (age >= (isLasting ? aliveTime : effectLength)) Recycle();
    }

    protected override void OnTriggerEnter(Collider other) {
        if (other.Node.Tag == toTag && other.Node.Get<CharacterBase>() is { } fighter) {
            if (explosionBaseType == ExplosionBaseType.DeathIce) fighter.PropertyDamage(ElementAttribute.ICE, 0.2f);
            else if (explosionBaseType == ExplosionBaseType.Explosion) {
                if (elementAttribute == ElementAttribute.NULL) fighter.TakeDamage(finalDamageInfo);
                else if (elementAttribute == ElementAttribute.ICE) fighter.TakeIceDamage(sAndT.damageScale);
            }
            if (triggerAutoSkillIndex >= 0) {
                foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) {
                    if (enemy.Alive()) enemy.autoSkills?.TriggerAutoSkill(triggerAutoSkillIndex);
                }
            }
        }
        if (Node.Tag == "Oil" && other.Node.Tag == "Burning") CatchFire();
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
        if (elementAttribute == ElementAttribute.POISON && IsDue(fighter, additionEffectCD)) fighter.PropertyDamage(ElementAttribute.POISON, sAndT.damageScale);
        foreach (var gift in additionsOnStay) {
            if (Time.Now - gift.lastAddTime <= gift.cd) continue;
            gift.lastAddTime = Time.Now;
            fighter.AdditionTrigger(new(gift.type, gift.damageScaleAndDuration.damageScale, gift.damageScaleAndDuration.duration) { unitDuration = gift.unitDuration });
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
        else if (elementAttribute is ElementAttribute.FIRE or ElementAttribute.THUNDER && Time.Now - spawnTime >= damageCd && IsDue(fighter, damageCd)) {
            if (elementAttribute == ElementAttribute.FIRE) fighter.TakeFireDamage(sAndT.damageScale);
            else fighter.TakeThunderDamage(sAndT.damageScale, ThunderTargets);
        }
        if (beatBackValue != 0) fighter.BeatBack(Space.Normalize(fighter.Node.Position - Node.Position) * beatBackValue);
    }

    /// <summary>Whether the fighter has had a rest from this element, wherever it came from. If so, the next one begins.</summary>
    private bool IsDue(CharacterBase fighter, float rest) {
        string key = elementAttribute switch {
            ElementAttribute.POISON => "POISON",
            ElementAttribute.FIRE => "FIRE",
            ElementAttribute.ICE => "ICE",
            ElementAttribute.THUNDER => "THUNDER",
            _ => "NULL",
        };
        if (Time.Now - fighter.injureTime.GetValueOrDefault(key) <= rest) return false;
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

    /// <summary>An area that is switched off hears nobody leave.</summary>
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
        (aliveTime, soundType, sAndT) = made;
        foreach (var gift in additionsOnStay) gift.lastAddTime = 0;
    }

    private void Recycle() {
        if (Node.Active) ObjectPool.GetInstance().RecycleObj(Node);
    }
}
