namespace Lanternwood.Game;

/// <summary>
/// A shot. Whoever shoots takes it from the pool, fills it and calls <see cref="Init"/>. It flies along its facing until its time is
/// over, it leaves the room or a hit ends it, and goes back to the pool as its template made it.
/// </summary>
public partial class BulletBase : Component {
    private const float RoomSide = 14, RoomBegin = -10, RoomEnd = 160;
    private const float CatchDistance = 1;

    [Authored] public float speed = 20;
    public float spwanTime;
    /// <summary>0 parks it; below 0 it goes backwards.</summary>
    public float speedScale = 1;
    [Authored] public float acceleration;
    public DamageInfo finalDamageInfo;
    public Vector3 target;
    public int catapultWall, catapultWallMax;
    /// <summary>0: it ends at its first hit. Else it flies on with this share of its damage.</summary>
    [Authored] public float penetratScale;
    public float critMult = 1;
    [Authored] public FloatValue lifeTime = new() { baseValue = 10, finalValue = 10 };
    /// <summary>Each physics step; emptied when the bullet goes back to the pool, like <see cref="onHit"/>.</summary>
    public Action? onFixedUpdate, onHit;
    public Trail? tRenderer;
    /// <summary>It ends where the room does.</summary>
    public bool autoRecycle = true;
    /// <summary>It "hits" also when its time is over.</summary>
    public bool callOnHit;
    [Authored] public SoundClip? hitSound;
    [Authored] public List<SkillMaterial> skillMaterials = [];
    [Authored] public List<PropMaterial> propMaterials = [];
    public MeshView? meshRenderer;
    public List<ElementAttribute> bulletAttribute = [];
    public Collider? collider;
    [Authored] public BulletFollowInfo followInfo;
    [Authored] public string splitBulletName = "";
    [Authored] public RegainInfo regainInfo;
    [Authored] public BulletSplitInfo splitInfo;
    public bool isRandom;

    private AuthoredState authored;

    /// <summary>What a shooter may change for one flight, as the template has it.</summary>
    private record struct AuthoredState(int Layer, bool AutoRecycle, float Speed, float Acceleration, float PenetratScale, FloatValue LifeTime,
        BulletFollowInfo FollowInfo, string SplitBulletName, RegainInfo RegainInfo, BulletSplitInfo SplitInfo);

    protected override void OnCreated() {
        tRenderer = Node.GetBelow<Trail>(inactive: true);
        meshRenderer = Node.GetBelow<MeshView>(inactive: true);
        collider = Get<Collider>();
        autoRecycle = Node.Layer != BattleLayers.BulletGhost;
        lifeTime.Reset();
        followInfo.canFollow.Reset();
        regainInfo.canRegain.Reset();
        splitInfo.canSplit.Reset();
        authored = new(Node.Layer, autoRecycle, speed, acceleration, penetratScale, lifeTime, followInfo, splitBulletName, regainInfo, splitInfo);
    }

    protected override void OnEnabled() => ChooseLook();

    /// <summary>Takes the material of the first prop or skill of the run that has one.</summary>
    private void ChooseLook() {
        foreach (var look in propMaterials) {
            if (!PropManager.instance.IsHaveProp(look.prop)) continue;
            meshRenderer?.Material = look.material;
            return;
        }
        foreach (var look in skillMaterials) {
            if (meshRenderer?.Material == look.material || !SkillManager.instance.IsHaveSkill(look.skill)) continue;
            meshRenderer?.Material = look.material;
            tRenderer?.StartColor = look.startColor;
            tRenderer?.EndColor = look.endColor;
            return;
        }
    }

    protected override void OnDisabled() {
        callOnHit = isRandom = false;
        speedScale = 1;
        onFixedUpdate = onHit = null;
        bulletAttribute.Clear();
        catapultWallMax = 0;
        // A child that ended early still had it off.
        collider?.Enabled = true;
        (Node.Layer, autoRecycle, speed, acceleration, penetratScale, lifeTime, followInfo, splitBulletName, regainInfo, splitInfo) = authored;
    }

    /// <summary>Starts the flight. A second call starts it anew.</summary>
    public virtual void Init(object? arg = null) {
        spwanTime = Time.Now;
        catapultWall = 0;
        if (Node.Parent is null) Node.SetParent(MapManager.instance?.trashPool);
        onHit -= SplitByInfo;
        onFixedUpdate -= SplitWhenDue;
        onFixedUpdate -= Follow;
        if (splitInfo.canSplit.finalValue) {
            if (splitInfo.splitDelay < 0) onHit += SplitByInfo;
            else onFixedUpdate += SplitWhenDue;
        }
        if (followInfo.canFollow.finalValue) onFixedUpdate += Follow;
    }

    protected override void OnStep() {
        float flown = Time.Now - spwanTime;
        if (flown > lifeTime.finalValue) {
            if (callOnHit) onHit?.Invoke();
            Recycle();
            return;
        }
        var place = Node.Position;
        if (autoRecycle && (MathF.Abs(place.X) > RoomSide || place.Z is < RoomBegin or > RoomEnd)) {
            Recycle();
            return;
        }
        if (regainInfo.canRegain.finalValue) {
            if (flown > regainInfo.regainTime + regainInfo.farthestDelayTime) Regain();
            else if (flown > regainInfo.regainTime) Delay();
        }
        if (speedScale != 0) Node.Position = place + Node.Forward * (speed * Time.StepLength * speedScale);
        speed += acceleration * Time.StepLength;
        onFixedUpdate?.Invoke();
    }

    private void Follow() {
        if (followInfo.traget.Alive()) Node.LookAt(followInfo.traget.Position.Flat(Node.Position.Y));
    }

    /// <summary>For this flight, a shot of the hero passes walls and enemies at full strength.</summary>
    public void PassThroughEverything() {
        Node.Layer = BattleLayers.BulletGhost_Player;
        autoRecycle = false;
        penetratScale = 1;
    }

    /// <summary>Parks the bullet where it is.</summary>
    public void Delay() => speedScale = 0;

    /// <summary>Turns the bullet back to whoever shot it.</summary>
    public void Regain() {
        regainInfo.canRegain.finalValue = false;
        speedScale = 1;
        onFixedUpdate += FlyHome;
    }

    private void FlyHome() {
        if (!finalDamageInfo.source.Alive()) return;
        var toShooter = (finalDamageInfo.source.muzzle ?? finalDamageInfo.source.Node).Position - Node.Position;
        Node.Forward = toShooter;
        if (toShooter.LengthSquared() > CatchDistance * CatchDistance) return;
        PlayHitSound();
        Recycle();
    }

    protected override void OnContactBegin(in Contact contact) => HitEvent(contact);

    public virtual void HitEvent(in Contact collision) {
        onHit?.Invoke();
        PlayHitSound();
        if (collision.Node.Layer == BattleLayers.Shield) Recycle();
        else if (collision.Node.Tag != "Player") CatapultWall(collision);
        else {
            collision.Node.Get<CharacterBase>()?.TakeDamage(finalDamageInfo);
            if (penetratScale == 0) Recycle();
        }
    }

    /// <summary>Bounces off a wall if it may; else it returns or ends.</summary>
    public virtual void CatapultWall(in Contact collision) {
        if (Bounce(collision)) return;
        PlayDisParticle(collision.Point);
        // It may have split, and then it is in the pool already.
        if (Active && regainInfo.canRegain.finalValue) Regain();
        else Recycle();
    }

    /// <summary>False when the bullet has no bounces left. The hero's lose or gain strength by a skill.</summary>
    protected bool Bounce(in Contact wall) {
        if (catapultWall >= catapultWallMax) return false;
        catapultWall++;
        if (finalDamageInfo.source.Alive() && finalDamageInfo.source.Node.Tag == "Player")
            finalDamageInfo.ChangeDamageByScale(BasisOf(Skill_Type.CATAPULT_WALL));
        ReflectAt(wall);
        return true;
    }

    /// <summary>A skill's factor on the damage; 1 without its row.</summary>
    protected static float BasisOf(Skill_Type skill) => SkillTableInfo.Of(skill)?.basis ?? 1;

    /// <summary>Reflects the direction, and mirrors the distance flown into the wall.</summary>
    protected void ReflectAt(in Contact wall) {
        var reach = collider?.Bounds.Extents ?? default;
        float beyond = MathF.Min(reach.X, reach.Z) - Vector3.Dot(Node.Position - wall.Point, wall.Normal);
        if (beyond > 0) Node.Position += wall.Normal * (2 * beyond);
        Node.Forward = Space.Reflect(Node.Forward, wall.Normal);
        Get<Body>()?.GoOnFromHere();
    }

    protected void PlayHitSound() {
        if (hitSound is not null) MusicManager.PlaySound("Sound/" + hitSound.Name);
    }

    /// <summary>Shows how it vanishes, if its name has an effect.</summary>
    public void PlayDisParticle(Vector3 point) {
        if (Enum.TryParse(Node.Name, out BulletEffectType type)) ParticleManager.PlayParticle_BulletHit(type, point);
    }

    protected void Recycle() {
        if (Node.Active) ObjectPool.GetInstance().RecycleObj(Node);
    }
}
