namespace Lanternwood.Game;

/// <summary>
/// A shot thrown over everything, to a point on the floor. It flies forward like any bullet; its body, which knows only up and down,
/// is thrown so that it comes down just there.
/// </summary>
public class BulletHigh : BulletBase {
    private const float SteepestTurn = 45, ChildColliderDelay = 0.5f, ChildDistance = 4;

    /// <summary>Turns to its target before the throw.</summary>
    [Authored] public bool isPointTarget;
    /// <summary>It ends in a blast: on the floor, or on whom it touches.</summary>
    [Authored] public bool isExplosion;
    [Authored] public Template? explosionPrb;
    /// <summary>More blasts where it comes down, which the hero's skills add.</summary>
    public Dictionary<Template, DamageScaleAndDuration> otherExplosion = [];
    /// <summary>Their order.</summary>
    public List<Template> explosionKey = [];
    /// <summary>The gravity of this throw.</summary>
    public float g = 9.81f;
    public Body rig = null!;
    /// <summary>The model turns over while it flies, and is larger the higher it is: one size for each so much height.</summary>
    [Authored] public bool isAutoRotate;
    [Authored] public float hightScale = 6;
    [Authored] public Vector2 clampSize = new(0.5f, 2);
    /// <summary>How far it rises above the hand.</summary>
    [Authored] public float fixedHight = 6;
    public float fixedHightScale = 1;
    /// <summary>A shorter throw is flatter in proportion, so that it can land close by; 0 for always the full height.</summary>
    [Authored] public float fullHeightDistance;
    /// <summary>Seconds; a throw from close by is slowed to last so long, so that its mark can be left in time.</summary>
    [Authored] public float shortestFlight;
    [Authored] public float maxG = 300;
    [Authored] public BulletHighType bulletHighType;
    /// <summary>What this throw set off where it came down.</summary>
    public List<ExplosionBase> existExplosion = [];

    private Node? model;
    private Vector3 modelTurn;
    private float turnSpeed, turnEnd;

    protected override void OnCreated() {
        base.OnCreated();
        rig = Node.GetOrAdd<Body>();
        rig.FreeHeight = true;
        model = Node.Find("model");
    }

    /// <param name="arg">A <see cref="BulletHighType"/> for this flight alone.</param>
    public override void Init(object? arg = null) {
        base.Init(arg);
        Tweens.Kill(this);
        turnEnd = 0;
        if ((arg as BulletHighType? ?? bulletHighType) == BulletHighType.Fallen) autoRecycle = false;
        else HighThrowInit();
        existExplosion.Clear();
    }

    private void HighThrowInit() {
        var place = Node.Position;
        if (isPointTarget) Node.Forward = (target - place).Flat();
        if (isRandom) speed *= 1 + Rng.Game.Range(-0.3f, 0);
        float distance = (target - place).Flat().Length();
        if (distance > 0 && distance < speed * shortestFlight) speed = distance / shortestFlight;
        float rise = fixedHight * fixedHightScale;
        if (distance < fullHeightDistance) rise *= distance / fullHeightDistance;
        float root = speed * (MathF.Sqrt(rise + place.Y) + MathF.Sqrt(rise)) / distance;
        g = 2 * root * root;
        // Also for NaN, when the target lies straight below.
        if (!(g < maxG)) g = maxG;
        rig.Velocity = Vector3.UnitY * MathF.Sqrt(2 * g * rise);
        rig.Force = Vector3.UnitY * (-g * rig.Mass);
        if (isAutoRotate && model is not null) {
            modelTurn = model.LocalEuler with { X = -SteepestTurn };
            model.LocalEuler = modelTurn;
            turnSpeed = 2 * SteepestTurn * speed / distance;
            turnEnd = Time.Now + distance / speed;
        }
        Node.Find("xing")?.Active = false;
    }

    protected override void OnStep() {
        base.OnStep();
        if (!Active) return;
        if (Time.Now < turnEnd) TurnOver();
        if (!isExplosion || Node.Position.Y >= 0) return;
        Land();
        HitEvent(default);
    }

    /// <summary>Back to where it met the floor: a fast one is well past its target when the step is over.</summary>
    private void Land() {
        Vector3 place = Node.Position;
        Vector3 velocity = Node.Forward * (speed * speedScale);
        float fall = velocity.Y + rig.Velocity.Y;
        if (fall >= 0) return;
        // The body rises and falls after this step, so it is one behind.
        float overshoot = place.Y / fall + (rig.Velocity.Y != 0 ? Time.StepLength : 0);
        Node.Position = (place - velocity * overshoot).Flat();
    }

    private void TurnOver() {
        modelTurn.X += turnSpeed * Time.StepLength;
        model!.LocalEuler = modelTurn;
        model.LocalScale = new(Math.Clamp(Node.Position.Y / hightScale, clampSize.X, clampSize.Y));
    }

    /// <summary>Registers another blast for where it comes down.</summary>
    public void AddExplosion(Template template, DamageScaleAndDuration damageScaleAndDuration) {
        if (!otherExplosion.ContainsKey(template)) explosionKey.Add(template);
        otherExplosion[template] = damageScaleAndDuration;
    }

    public override void HitEvent(in Contact collision) {
        this.SendEvent("RecyclePrankBullent", [Node.Id]);
        if (!isExplosion) {
            base.HitEvent(collision);
            return;
        }
        PlayHitSound();
        if (explosionPrb is not null && Explode(explosionPrb.Name) is { } blast) existExplosion.Add(blast);
        foreach (var template in explosionKey) {
            if (ObjectPool.GetInstance().GetObj(template.Name, Node.Position, Quaternion.Identity)?.Get<ExplosionBase>() is not { } extra) continue;
            var scale = otherExplosion[template];
            int attack = finalDamageInfo.source?.damageValueInfo.finalValue ?? 0;
            extra.FinalDamageInfo = new(Space.Round(scale.damageScale * attack), finalDamageInfo.source);
            extra.aliveTime = scale.duration;
            extra.sAndT = scale;
            existExplosion.Add(extra);
        }
        onHit?.Invoke();
        Recycle();
    }

    /// <summary>Throws children out of the place where it is, each to a point nearby. The thrown bullet itself goes on.</summary>
    public override void Split(int num, float damageScale = 1, int splitCount = 1, float splitDelay = -1, float offset = 0) {
        var ground = Node.Position.Flat();
        var next = new BulletSplitInfo { num = num, scale = damageScale, splitCount = splitCount - 1, splitDelay = splitDelay };
        for (int i = 0; i < num; i++) {
            if (SpawnChild(ground, Quaternion.Identity, ChildColliderDelay, next) is not { } child) continue;
            child.speed = Rng.Game.Range(4, 8);
            child.target = ground + Vector3.Transform(Vector3.UnitZ, Space.Yaw(Rng.Game.Range(0, 360))) * ChildDistance;
            child.Init(BulletHighType.HighThrow);
        }
    }

    protected override void OnDisabled() {
        base.OnDisabled();
        rig.Stop();
        rig.Force = default;
        otherExplosion.Clear();
        explosionKey.Clear();
        fixedHightScale = 1;
    }

    /// <summary>A bullet from the pool, high up and facing a place that it is to fall on. It is not started yet.</summary>
    /// <param name="elevation">Degrees above the floor, seen from the place: 0 is to its right, 90 straight above.</param>
    public static BulletHigh? CometAt(Vector3 place, string name, float elevation) {
        const float distance = 45;
        var toSky = Vector3.Transform(Vector3.UnitX, Space.Turn(0, 0, elevation)) * distance;
        var comet = ObjectPool.GetInstance().GetObj(name, place + toSky, Space.LookRotation(-toSky)!.Value)?.Get<BulletHigh>();
        comet?.target = place;
        return comet;
    }
}
