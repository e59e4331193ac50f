namespace Lanternwood.Bot;

/// <summary>What a <see cref="Walker"/> notices: only what the screen shows, and nothing in the moment when it appears.</summary>
internal sealed class Lookout(Walker walker, Rng whims) {
    private const float ShotRadius = 0.35f, SwayingShotRadius = 0.8f, TrapRadius = 1, SpikesRadius = 0.75f, BeamRadius = 0.6f, ShotHeight = 0.9f, BossDistance = 5, WeaveWidth = 2;
    /// <summary>Seconds around a blast in which it keeps off its mark.</summary>
    private const float BlastLead = 0.35f, BlastTime = 0.35f;
    private const uint WallsAndBarriers = 1 << BattleLayers.Default | 1 << BattleLayers.Brrier;

    /// <summary>Where things were at the last look: only that tells the course of those that do not fly straight.</summary>
    private readonly Dictionary<Node, (Vector2 Place, float Time)> seen = [];

    public List<Threat> Threats { get; } = [];
    /// <summary>Places that no path should cross: traps and fires.</summary>
    public List<Vector2> Traps { get; } = [];

    public static Vector2 Flat(Vector3 v) => new(v.X, v.Z);

    public void Forget() => seen.Clear();

    public void Look() {
        Threats.Clear();
        Traps.Clear();
        foreach (var trap in LevelFloor.instance.Node.GetAllBelow<ObstacleBase>()) {
            Traps.Add(Flat(trap.Node.Position));
            // It walks between spikes, but keeps off what glides.
            Threats.Add(new(Traps[^1], trap.obstacleType == ObstacleType.Sunkens ? SpikesRadius : TrapRadius, VelocityOf(trap.Node)));
        }
        foreach (var burr in LevelFloor.instance.Node.GetAllBelow<BounceBullet>()) Threats.Add(new(Flat(burr.Node.Position), TrapRadius, VelocityOf(burr.Node)));
        foreach (var bullet in MapManager.instance.trashPool!.GetAllBelow<BulletBase>()) NoticeShot(bullet);
        foreach (var area in MapManager.instance.trashPool.GetAllBelow<ExplosionBase>()) {
            if (area is not { toTag: "Player", collider.Enabled: true, explosionBaseType: ExplosionBaseType.Explosion }) continue;
            Traps.Add(Flat(area.Node.Position));
            Threats.Add(new(Traps[^1], area.radius) { Until = area.spawnTime + area.aliveTime - Time.Now + BlastTime });
        }
        foreach (var sprite in Node.AllInScene<Sprite>()) {
            if (sprite.Node is { Name: "disc", ActiveInTree: true, Parent: { } mark }) NoticeMark(mark);
        }
        foreach (var enemy in EnemyManager.instance.enemyList) {
            if (enemy.Alive() && enemy.Node.Active && !enemy.isDead) NoticeEnemy(enemy);
        }
    }

    private void NoticeShot(BulletBase bullet) {
        var node = bullet.Node;
        if (node.Layer is not (BattleLayers.BulletEnemy or BattleLayers.BulletGhost)) return;
        var place = Flat(node.Position);
        var observed = VelocityOf(node);
        if (Time.Now - bullet.spwanTime < walker.Reaction) return;
        float speed = bullet.speed * bullet.speedScale;
        if (bullet is BulletHigh lob) {
            float radius = lob.explosionPrb?.Tree.Get<ExplosionBase>()?.radius ?? ShotRadius;
            NoticeBlast(Flat(lob.target), radius, Vector2.Distance(place, Flat(lob.target)) / speed);
        }
        else if (speed == 0) Threats.Add(new(place, ShotRadius, observed));
        else NoticeFlight(bullet, node.Forward * speed);
    }

    /// <summary>A straight flight, up to the next wall, and on from there if it is of a kind that bounces.</summary>
    private void NoticeFlight(BulletBase bullet, Vector3 velocity) {
        var from = bullet.Node.Position.Flat(ShotHeight);
        float radius = bullet.Get<OffsetTimeBullet>() is null ? ShotRadius : SwayingShotRadius;
        var flight = new Threat(Flat(from), bullet.Node.Find("mark")?.Scale.X ?? radius, Flat(velocity));
        if (bullet.Get<BulletController>() is { angel: not 0 }) {
            // One that weaves takes its whole lane.
            var side = Flat(bullet.Node.Right) * WeaveWidth;
            if (whims.Chance(walker.Insight)) Threats.Add(flight with { Place = flight.Place - side, Length = 2 * side, Weight = 0.5f });
        }
        if (!Physics.Ray(from, velocity, velocity.Length() * walker.Foresight, WallsAndBarriers, out var wall)) {
            Threats.Add(flight);
            return;
        }
        float time = Vector3.Distance(from, wall.Point) / velocity.Length();
        Threats.Add(flight with { Until = time });
        if (bullet.catapultWall >= bullet.catapultWallMax || !whims.Chance(walker.Insight)) return;
        var back = Flat(Space.Reflect(velocity, wall.Normal));
        Threats.Add(new(Flat(wall.Point) - back * time, ShotRadius, back) { From = time });
    }

    private void NoticeBlast(Vector2 place, float radius, float due) =>
        Threats.Add(new(place, radius) { From = MathF.Min(due - BlastLead, walker.Foresight * 0.9f), Until = due + BlastTime });

    /// <summary>Marks of strikes, blows, bombs and landings. Those of lobs and fires are counted with their owners.</summary>
    private void NoticeMark(Node mark) {
        if (mark.GetAbove<BulletBase>() is not null || mark.GetAbove<ExplosionBase>() is not null) return;
        if (mark.GetAbove<StrikeBall>() is not { } strike) Threats.Add(new(Flat(mark.Position), mark.Scale.X, VelocityOf(mark)) { From = walker.Foresight / 2 });
        else if (Time.Now - strike.spawnTime >= walker.Reaction) NoticeBlast(Flat(mark.Position), mark.Scale.X, strike.spawnTime + strike.waitTime - Time.Now);
    }

    private void NoticeEnemy(CharacterEnemy enemy) {
        const float spinRadiusPerScale = 8;
        var place = Flat(enemy.Node.Position);
        var velocity = VelocityOf(enemy.Node);
        float radius = ((enemy.collider as CapsuleCollider)?.Radius ?? 0) * enemy.Node.Scale.X;
        Threats.Add(new(place, radius + walker.Wariness, velocity));
        if (enemy.Node.Find("Revolve")?.Find("rim") is { ActiveInTree: true } spin) Threats.Add(new(place, spin.Scale.X * spinRadiusPerScale, velocity));
        if (!enemy.isAim) NoticeLines(enemy);
        if (walker.KnowsBosses && enemy is { data.type: EnemyType.Boss, FSMAI.curStatus: FSMStatus.BeAtk }) {
            var front = place + Flat(enemy.Node.Forward) * (BossDistance / 2);
            Threats.Add(new(front, BossDistance, velocity) { Weight = 0.4f });
        }
        if (!whims.Chance(walker.Insight)) return;
        // Shots from close by come too soon to be dodged.
        if (enemy.data.type == EnemyType.Boss && GameManager.instance.player.atkDis.finalValue > 2 * BossDistance)
            Threats.Add(new(place, BossDistance, velocity) { Weight = 0.25f });
        if (enemy.Node.GetAllBelow<ChargeTell>().FirstOrDefault(static tell => tell.tell.Active && !tell.isDisc) is { } charge)
            Threats.Add(new(place, charge.width / 2) { Length = Flat(enemy.Node.Forward) * charge.length, From = walker.Foresight / 2 });
    }

    /// <summary>Beams, and aiming lines that have stopped following the hero.</summary>
    private void NoticeLines(CharacterEnemy enemy) {
        foreach (var line in enemy.lrs.Concat(enemy.lasers).Where(static line => line.Alive() && line.Node.ActiveInTree)) {
            for (int i = 1; i < line.Points.Count; i++) {
                var start = Flat(line.Points[i - 1]);
                var length = Flat(line.Points[i]) - start;
                float turn = enemy.lasers.Contains(line) ? TurnOf(line.Node, length) : 0;
                Threats.Add(new(start, BeamRadius) { Length = length, Turn = turn });
            }
        }
    }

    /// <summary>Radians a second.</summary>
    private float TurnOf(Node beam, Vector2 length) {
        var direction = Vector2.Normalize(length);
        var change = ChangeOf(beam, direction);
        return direction.X * change.Y - direction.Y * change.X;
    }

    private Vector2 VelocityOf(Node node) => ChangeOf(node, Flat(node.Position));

    /// <summary>In a second, since the last look; none if that was long ago, or if it jumped.</summary>
    private Vector2 ChangeOf(Node node, Vector2 place) {
        const float memory = 0.7f, fastest = 30;
        bool isKnown = seen.TryGetValue(node, out var before) && Time.Now - before.Time is > 0 and < memory;
        seen[node] = (place, Time.Now);
        var velocity = isKnown ? (place - before.Place) / (Time.Now - before.Time) : default;
        return velocity.Length() < fastest ? velocity : default;
    }
}
