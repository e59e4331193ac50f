namespace Lanternwood.Game;

/// <summary>
/// Draws an enemy's volleys in the air, step by step: rings, orbits, trails and letters. Times are milliseconds, in steps of 20.
/// The enemy's bullet needs a <see cref="BulletController"/>.
/// </summary>
public partial class BulletDrawer : FixedMainLoop {
    private const int OpenTime = 500, TrailGap = 300, TrailLife = 1300;
    private const float OrbitSpeed = 120, Slow = 0.5f, TrailSpeedScale = 0.3f;

    public CharacterEnemy enemy = null!;
    public float bulletSpeed;
    public int finalDamage;

    private Node Muzzle => enemy.muzzle!;

    public override void Init() {
        base.Init();
        enemy = Node.Get<CharacterEnemy>()!;
        bullets.Clear();
    }

    /// <summary>
    /// count_gap_radius_firstMove_isFlip_startAngle[_begin[_end_burst]]: a ring, made one by one, that moves out and back, or in
    /// and out. At its end each bullet bursts into two. With the count alone it is the ring that opens and closes.
    /// </summary>
    [TextPattern("int[_int_number_int_flag_number[_int[_int_name]]]")]
    public void AroundBullet(string args) {
        // Event lists know only texts, so the short form arrives here too.
        if (int.TryParse(args, out int precision)) {
            AroundBullet(precision);
            return;
        }
        var text = new PatternText(args);
        int count = text.Int(0);
        int interval = text.Int(1);
        var ring = new List<BulletController>();
        for (int i = 0; i < count; i++) {
            var rotation = Node.Rotation * Space.Yaw(text.Number(5) + i * 360f / count);
            var position = Muzzle.Position + Vector3.Transform(Vector3.UnitZ, rotation) * text.Number(2);
            Push(i * interval, () => {
                if (Shoot(position, rotation, speedScale: 0) is not { } shot) return;
                ring.Add(shot);
                // One that was hit while it waited may be in another volley by the time the ring starts.
                shot.onDisable += () => ring.Remove(shot);
            });
        }
        Push(interval * (count - 1), () => {
            // A copy: those that burst at once leave the ring.
            foreach (var shot in ring.ToArray()) StartRingBullet(shot, text);
        });
        Refresh();
    }

    private void StartRingBullet(BulletController shot, PatternText text) {
        int beginTime = text.Has(6) ? text.Int(6) : OpenTime;
        float outwards = text.Flag(4) ? -1 : 1;
        shot.Push(beginTime, () => shot.bullet.speedScale = outwards);
        shot.Push(beginTime + text.Int(3), () => shot.bullet.speedScale = -outwards);
        if (text.Has(8) && text[8].Length > 0) shot.Push(text.Int(7), () => BurstRingBullet(shot));
        shot.Refresh();
    }

    private void BurstRingBullet(BulletController shot) {
        foreach (var half in Split(shot, 90, 270)) {
            half.Push(1000, () => half.Wait());
            half.Push(5000, half.RecycleSelf);
        }
        shot.RecycleSelf();
    }

    /// <summary>A ring that opens, waits and closes again.</summary>
    public void AroundBullet(int precision) {
        foreach (var shot in OpenRing(precision)) {
            shot.Push(1000, () => {
                shot.Node.Turn(0, 180, 0);
                shot.bullet.speedScale = 1;
            });
            shot.Push(1500, shot.RecycleSelf);
        }
    }

    /// <summary>A ring that opens, waits, and comes at the hero bullet by bullet.</summary>
    [Pattern]
    public void AroundBulletFlyToPlayer(int precision) {
        foreach (var (i, shot) in OpenRing(precision).Index()) {
            shot.bullet.lifeTime.finalValue = 10;
            shot.Push(1000 + 40 * i, () => {
                if (enemy.TargetPlayer is { } hero) shot.Node.LookAt(hero.Node.Position.Flat(shot.Node.Position.Y));
                shot.bullet.speedScale = 1;
            });
        }
    }

    private List<BulletController> OpenRing(int precision) {
        var ring = new List<BulletController>();
        for (int i = 0; i < precision; i++) {
            if (Shoot(Node.Position.Flat(1), Space.Yaw(i * 360f / precision)) is not { } shot) break;
            shot.Push(OpenTime, () => shot.Wait());
            ring.Add(shot);
        }
        return ring;
    }

    /// <summary>A bullet that leaves a wake of slow ones.</summary>
    [Pattern]
    public void SplitPath() {
        if (Shoot(Muzzle.Position, Muzzle.Rotation) is not { } shot) return;
        shot.onFixedUpdate += () => {
            if (shot.timer > 0) LeaveTrail(shot, 135, 225);
        };
    }

    /// <summary>A bullet that sends others to both sides on its way, each of a volley a little later than the one before.</summary>
    public Node? SplitPathExtra(Quaternion rotation, int idx) {
        var shot = Shoot(Muzzle.Position, rotation);
        shot?.Push(idx * 80 + 200, () => Split(shot, 90, 270));
        return shot?.Node;
    }

    /// <summary>A bullet that circles the place where the enemy stood, and sheds slow ones.</summary>
    [Pattern]
    public void AroundAndSplit() {
        if (Shoot(Muzzle.Position, Muzzle.Rotation, Slow) is not { } shot) return;
        shot.Push(OpenTime, () => shot.Wait());
        shot.Push(3500, shot.RecycleSelf);
        Orbit(shot, after: OpenTime);
        shot.onFixedUpdate += () => {
            if (shot.timer > OpenTime) LeaveTrail(shot, 225, 315);
        };
    }

    /// <summary>A spoke of bullets that turns about the place where the enemy stood.</summary>
    [Pattern]
    public void AroundPotBullet(int num) {
        for (int i = 0; i < num; i++) {
            if (Shoot(Muzzle.Position, Muzzle.Rotation, Slow) is not { } shot) return;
            shot.Push(200 * i + 200, () => shot.Wait());
            Orbit(shot, after: 1000);
        }
    }

    /// <summary>A bullet that weaves two units to each side, once a second.</summary>
    [Pattern]
    public void SinTBullet(bool flip) {
        const int period = 1000;
        if (Shoot(Muzzle.Position, Muzzle.Rotation, Slow) is not { } shot) return;
        shot.onFixedUpdate += () => {
            if (shot.timer % period == 0) shot.SinT(period, 2, flip);
        };
    }

    private void Orbit(BulletController shot, int after) {
        var center = Node.Position;
        var axis = Node.Up;
        shot.onFixedUpdate += () => {
            if (shot.timer > after) shot.Node.Orbit(center, axis, OrbitSpeed * Time.StepLength);
        };
    }

    private void LeaveTrail(BulletController shot, float leftYaw, float rightYaw) {
        if (shot.timer % TrailGap != 0) return;
        foreach (var drop in Split(shot, leftYaw, rightYaw)) {
            drop.bullet.speedScale *= TrailSpeedScale;
            drop.Push(TrailLife, drop.RecycleSelf);
        }
    }

    private List<BulletController> Split(BulletController shot, params ReadOnlySpan<float> eulers) {
        var copies = shot.Split(eulers);
        foreach (var copy in copies) copy.SetDamage(bulletSpeed, finalDamage, enemy);
        return copies;
    }

    private BulletController? Shoot(Vector3 position, Quaternion rotation, float speedScale = 1, Node? parent = null) {
        if (enemy.bulletPrb is not { } kind) return null;
        if (kind.Tree.Get<BulletController>() is null) {
            Log.Error($"{kind.Path} needs a BulletController to fly in a volley");
            return null;
        }
        if (ObjectPool.GetInstance().GetObj(kind.Name, position, rotation, parent)?.Get<BulletController>() is not { } shot) return null;
        bulletSpeed = enemy.bulletSpeed;
        finalDamage = enemy.damageValueInfo.finalValue;
        shot.SetDamage(bulletSpeed, finalDamage, enemy);
        shot.bullet.speedScale = speedScale;
        return shot;
    }
}
