namespace Lanternwood.Game;

// Buffs that set something off at once: the drag, and the attacks of the fire, thunder and poison cards.
partial class CharacterBase {
    /// <summary>A card of level 5 is cast once more, at level 4.</summary>
    private const int EchoLevel = 5;
    private const float EchoDelay = 0.15f;
    /// <summary>Degrees above the floor from which a comet comes.</summary>
    private const float CometElevation = 75;
    private const float CometShake = 0.76f;
    private const float BoltHeight = 2.5f;
    private const float BoltTime = 0.3f;
    /// <summary>Degrees by which the thunder card hits wider than its bolts are drawn.</summary>
    private const float ThunderMargin = 5;
    private const float ThunderStunTime = 1;
    /// <summary>Seconds that returning poison bullets fly out, and then back.</summary>
    private const float DiffuseLegTime = 1;

    /// <summary>Pulls the fighter to a point.</summary>
    public virtual void Drag(AdditionInfo buffInfo) {
        float dragSpeed = buffInfo.damageScaleAndDuration.damageScale;
        if (isUnMove || dragSpeed <= 0 || ContainsBuff(buffInfo.additionType) || buffInfo.objectArgs is not Vector3 point) return;
        PersistentBuff(buffInfo);
        var from = Node.Position;
        var displacement = point.Flat() + Space.Normalize(from.Flat() - point.Flat()) * 0.1f - from;
        var velocity = Space.Normalize(displacement) * dragSpeed;
        Tween.Timer(UntilStopped, displacement.Length() / dragSpeed).InSteps().OnUpdate(() => {
            if (!isDead) Node.Position += velocity * Time.StepLength;
        });
    }

    /// <summary>The fire card: a comet falls on a point. From level 2 it leaves a fire, from level 3 it also bursts into three.</summary>
    public virtual void Comet(AdditionInfo buffInfo) {
        if (buffInfo.objectArgs is not Vector3 target) return;
        string name = buffInfo.level switch { 1 => "Bullet_Comet_I", 2 => "Bullet_Comet_II", _ => "Bullet_Comet_III" };
        if (BulletHigh.CometAt(target, name, CometElevation) is not { } comet) return;
        comet.finalDamageInfo = CardHit(buffInfo, ElementAttribute.FIRE);
        comet.onHit += static () => {
            MusicManager.PlaySoundA("Sound/elsa_hit_3");
            Camera.Main?.Node.Get<CameraAdjust>()?.Shake(CometShake);
        };
        if (buffInfo.level >= 2 && Templates.Load("Bullet/Player_ExplosionFire") is { } fire)
            comet.AddExplosion(fire, new(damageScale: 0.2f, duration: 4));
        if (buffInfo.level >= 3) comet.onHit += () => comet.Split(num: 3, damageScale: 0.1f);
        if (buffInfo.level >= EchoLevel && EnemyManager.instance.RandomLiveEnemy() is { } enemy)
            Echo(buffInfo, Comet).objectArgs = enemy.Node.Position;
        comet.Init();
    }

    /// <summary>The thunder card by its level.</summary>
    private void RangeThunder(AdditionInfo info) {
        if (info.level is 1 or 2) RangeThunder(range: 10, radius: 20, precision: 3, beVertigo: info.level == 2, info);
        else if (info.level is 3 or 4) RangeThunder(range: 10, radius: 30, precision: 3, beVertigo: true, info);
        else if (info.level == 5) RangeThunder(range: 60, radius: 45, precision: 20, beVertigo: true, info);
    }

    /// <summary>Strikes every enemy in a fan of the half angle <paramref name="range"/>, drawn as <paramref name="precision"/> + 1 bolts.</summary>
    public virtual void RangeThunder(float range, float radius, int precision, bool beVertigo, AdditionInfo buffInfo) {
        var bolts = new List<Node?>();
        for (int i = 0; i <= precision; i++) {
            if (ObjectPool.GetInstance().GetObj("ThunderLight")?.Get<UVChainLightning>() is not { } bolt) continue;
            bolt.yOffset = BoltHeight;
            bolt.startPos = muzzle!.Position + muzzle.Forward;
            bolt.targetPot = Node.Position + Vector3.Transform(Node.Forward, Space.Yaw(2 * range / precision * i - range)) * radius;
            bolts.Add(bolt.Node);
        }
        RecycleBoltsLater(bolts);
        var hit = CardHit(buffInfo, ElementAttribute.THUNDER);
        foreach (var enemy in EnemiesInFan(Node.Position.Flat(1), range + ThunderMargin, radius, precision: 30)) {
            enemy.TakeDamage(hit);
            enemy.TakeThunderDamage(ThunderScale, ThunderReach);
            if (beVertigo) enemy.AdditionTrigger(new(AdditionType.Vertigo, 0, ThunderStunTime));
        }
    }

    /// <summary>When the bolts have faded, thunder may strike from this fighter again.</summary>
    protected void RecycleBoltsLater(List<Node?> bolts) =>
        Tween.Timer(bolts, BoltTime).OnComplete(() => {
            foreach (var bolt in bolts) {
                if (bolt.Alive()) ObjectPool.GetInstance().RecycleObj(bolt);
            }
            canThunder = true;
        });

    /// <summary>The poison card: a ring of bullets. From level 2 nothing stops them, from level 3 they come back.</summary>
    public virtual void Diffuse(int precision, AdditionInfo additionInfo) {
        if (additionInfo.objectArgs is not string bulletName) return;
        foreach (var bullet in RingOfBullets(bulletName, precision, CardHit(additionInfo, ElementAttribute.POISON), ElementAttribute.POISON)) {
            if (additionInfo.level >= 2) bullet.PassThroughEverything();
            if (additionInfo.level >= 3) {
                bullet.lifeTime.finalValue = 2 * DiffuseLegTime;
                bullet.onFixedUpdate += () => bullet.speedScale = Time.Now - bullet.spwanTime < DiffuseLegTime ? 1 : -1;
            }
            bullet.Init();
        }
        if (additionInfo.level >= EchoLevel) Echo(additionInfo, echo => Diffuse(precision, echo));
    }

    /// <summary>Bullets around the fighter, a whole number of degrees apart. They are not started yet.</summary>
    public List<BulletBase> RingOfBullets(string bulletName, int count, DamageInfo hit, ElementAttribute element) {
        var ring = new List<BulletBase>();
        var center = Node.Position.Flat(muzzle!.Position.Y);
        for (int i = 0; i < count; i++) {
            var rotation = Node.Rotation * Space.Yaw(360 / count * i);
            if (ObjectPool.GetInstance().GetObj(bulletName, center, rotation)?.Get<BulletBase>() is not { } bullet) break;
            bullet.finalDamageInfo = hit;
            bullet.bulletAttribute.Add(element);
            ring.Add(bullet);
        }
        return ring;
    }

    private DamageInfo CardHit(AdditionInfo card, ElementAttribute element) =>
        (card.source ?? this).GetDamage(card.isAtkCount, element).ChangeDamageByScale(card.damageScaleAndDuration.damageScale);

    /// <summary>Casts a weaker copy of a card a moment later, and returns the copy.</summary>
    private AdditionInfo Echo(AdditionInfo card, Action<AdditionInfo> cast) {
        var echo = card.Clone();
        echo.level = EchoLevel - 1;
        Tween.Timer(UntilGone, EchoDelay).OnComplete(() => cast(echo));
        return echo;
    }
}
