namespace Lanternwood.Game;

// Attacks that need no bullet: blows, spins and beams.
partial class CharacterEnemy {
    private const string SpinKey = "RotateAttackTween";
    internal const uint WallMask = 1 << BattleLayers.Default, HeroMask = 1 << BattleLayers.Player;
    private const float BlowHeight = 1, AllAround = 180, RaysPerDegree = 1.5f, RingScalePerRadius = 0.125f;

    /// <summary>seconds_radius_speed_hurts: spins after the hero and flings him away.</summary>
    [TextPattern("number_number_number_flag")]
    public void RotateAttack(string args) {
        const float flingDistance = 8, flingSpeed = 40, flingTime = 0.5f;
        var text = new PatternText(args);
        float radius = text.Number(1);
        float pace = text.Number(2);
        bool isBeat = text.Flag(3);
        anim?.SetBool("IsAttacking", true);
        var spin = Tween.Timer(Node, text.Number(0)).InSteps();
        tDic[SpinKey] = spin;
        // A ring that hurts shows its true reach.
        if (PlayDuring(spin, "Revolve", 5.5f) is { } ring && isBeat) ExTools.SetParticleSize(ring, radius * RingScalePerRadius);
        spin.OnUpdate(() => {
            FaceHero();
            StepForward(pace);
            if (!isBeat || HeroInSector(Node.Position, AllAround, radius) is not { } hero) return;
            if (hero.TakeDamage(GetDamage().RollAs(DamageSource.Collision)) <= 0 || hero.isDead) return;
            var landing = hero.Node.Position + Space.Normalize(hero.Node.Position - Node.Position) * flingDistance;
            hero.AdditionTrigger(new(AdditionType.Drag, flingSpeed, flingTime) { objectArgs = landing });
        }).OnComplete(() => {
            AtkEnd();
            Stop();
        });
    }

    /// <summary>A ring around it that hurts in every step, and may grow.</summary>
    [Pattern]
    public void RotateAtkOverTime(float radius, float duration, float addRadiusSpeed = 0, string particleName = "Revolve") {
        var ring = Tween.Timer(Node, duration).InSteps();
        var effect = PlayDuring(ring, particleName, 4);
        float scale = 1;
        ring.OnUpdate(() => {
            if (scale != radius * RingScalePerRadius && effect.Alive()) {
                scale = radius * RingScalePerRadius;
                ExTools.SetParticleSize(effect, scale);
            }
            HeroInSector(Node.Position, AllAround, radius)?.TakeDamage(GetDamage().RollAs(DamageSource.Collision));
            radius += addRadiusSpeed * Time.StepLength;
        });
    }

    /// <summary>Shows an effect around its body for as long as a tween runs.</summary>
    private Node? PlayDuring(Tween tween, string effectName, float largestAxis) {
        if (ParticleManager.PlayParticleBySelf(effectName, Node) is not { } effect) return null;
        SetParticleSizeByBase(effect, largestAxis, ParticlePosType.Center);
        tween.OnKill(() => {
            if (effect.Alive()) ExTools.StopParticles(effect);
        });
        return effect;
    }

    /// <summary>halfAngle_reach: one blow at what stands before it.</summary>
    [TextPattern("number_number")]
    public void RangeAttack(string args) {
        var text = new PatternText(args);
        RangeAtk(text.Number(0), text.Number(1), 0, 0);
    }

    /// <summary>One blow, <paramref name="range"/> degrees to each side, from a point beside it.</summary>
    [Pattern]
    public void RangeAtk(float range, float radius, float offsetForward, float offsetRight) =>
        HeroInSector(OffsetFrom(Node, offsetForward, offsetRight), range, radius)?.TakeDamage(GetDamage().RollAs(DamageSource.Collision));

    /// <summary>Pushes a hero within reach about three units away, without hurting him.</summary>
    [Pattern]
    public void RangeBeat(float range) {
        const string pushKey = "Drag";
        const float pushTime = 0.15f, pushSpeed = 20;
        foreach (var found in ExTools.SectorRayCast(135, HeroMask, Node.Position.Flat(2), Node.Rotation, AllAround, range)) {
            if (found.Node.Get<CharacterBase>() is not { Node: var pushed } fighter) continue;
            var step = Space.Normalize(pushed.Position - Node.Position).Flat() * (pushSpeed * Time.StepLength);
            fighter.tDic.GetValueOrDefault(pushKey).Kill();
            fighter.tDic[pushKey] = Tween.Timer(pushed, pushTime).InSteps().OnUpdate(() => pushed.Position += step);
        }
    }

    private CharacterPlayer? HeroInSector(Vector3 origin, float halfAngle, float reach) {
        int precision = Space.Round(halfAngle * RaysPerDegree);
        foreach (var found in ExTools.SectorRayCast(precision, HeroMask, origin.Flat(BlowHeight), Node.Rotation, halfAngle, reach)) {
            if (found.Node.Get<CharacterPlayer>() is { } hero) return hero;
        }
        return null;
    }

    private static Vector3 OffsetFrom(Node node, float forward, float right) => node.Position + node.Forward * forward + node.Right * right;

    /// <summary>firstAngle_halfSpread_beams_layer_seconds_degreesPerSecond: a turning fan of beams. Its end ends the attack.</summary>
    [TextPattern("number_number_int_layer_number_number")]
    public void LaserShootter(string args) => new LaserFan(this, new(args)).Start();

    /// <summary>Draws one beam up to the wall for one frame, and hurts whoever stands in it.</summary>
    public void LaserFire(Line line, Vector3 pos, Quaternion rotate, uint layerMask, uint wallLayerMask, Node?[] laserPots) {
        const float beyondEveryWall = 1000;
        line.Node.Active = true;
        var direction = Vector3.Transform(Vector3.UnitZ, rotate);
        if (Physics.Ray(pos, direction, beyondEveryWall, wallLayerMask, out var wall)) {
            laserPots[0]?.Position = pos;
            laserPots[1]?.Position = wall.Point;
            line.Points.Clear();
            line.Points.Add(pos);
            line.Points.Add(wall.Point);
            line.Material.Offset += new Vector2(Math.Sign(MathF.Round(direction.X, 4)) * Time.Delta, 0);
        }
        if (ExTools.PathRay(line, layerMask) is not { Count: > 0 } touched) return;
        foreach (var body in touched.ToArray()) body.Node.Get<CharacterBase>()?.TakeDamage(GetDamage().RollAs(DamageSource.EnemyBullet));
    }

    /// <summary>strike_degrees: a strike on the floor under its muzzle.</summary>
    [TextPattern("pool_number")]
    public void StrikeSelf(string args) => PlaceUnderMuzzle(new(args))?.Get<StrikeBall>()?.damageInfo = GetDamage();

    /// <summary>explosion_degrees: a blast on the floor under its muzzle.</summary>
    [TextPattern("pool_number")]
    public void ExplosionSelf(string args) => PlaceUnderMuzzle(new(args))?.Get<ExplosionBase>()?.FinalDamageInfo = GetDamage();

    private Node? PlaceUnderMuzzle(PatternText text) {
        if (ObjectPool.GetInstance().GetObj(text[0]) is not { } made) return null;
        made.Position = muzzle!.Position.Flat(made.Position.Y);
        made.Rotation = Node.Rotation * Space.Yaw(text.Number(1));
        return made;
    }
}
