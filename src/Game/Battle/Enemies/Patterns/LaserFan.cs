namespace Lanternwood.Game;

/// <summary>One use of <see cref="CharacterEnemy.LaserShootter"/>.</summary>
internal sealed class LaserFan(CharacterEnemy enemy, PatternText text) {
    private const uint WallMask = 1 << BattleLayers.Default;
    private const float Height = 1.5f, Gap = 2, BeyondEveryWall = 1000;
    private const int LaserMaterial = 2;

    private readonly List<(Line Line, Node?[] LaserPots)> beams = [];
    private readonly float spacing = text.Number(1) * 2 / text.Int(2);
    private readonly uint layer = 1u << Layers.Number(text[3]);
    private readonly float rotateSpeed = text.Number(5);
    private Quaternion beginRotate = enemy.Node.Rotation * Space.Yaw(text.Number(0));

    public void Start() {
        for (int i = 0; i < text.Int(2); i++) {
            var line = enemy.lasers.Find(static laser => !laser.Node.Active) ?? NewBeam();
            line.Points.Clear();
            line.Node.Active = true;
            beams.Add((line, [PlayEnd(), PlayEnd()]));
        }
        Tween.Timer(enemy.UntilStopped, text.Number(4)).OnUpdate(Sweep).OnKill(End);
    }

    private Line NewBeam() {
        var node = Templates.Load("Effect/Enemy/Laser")!.Make(enemy.Node);
        var line = node.Get<Line>()!;
        line.Material = GameManager.instance.lrs[LaserMaterial].Copy();
        enemy.lasers.Add(line);
        node.Name = $"Laser{enemy.lasers.Count}";
        return line;
    }

    private Node? PlayEnd() => ParticleManager.PlayParticle("LaserPot", enemy.Node.Position, enemy.Node.Rotation);

    private void Sweep() {
        for (int i = 0; i < beams.Count; i++) {
            var rotation = beginRotate * Space.Yaw(spacing * i);
            var origin = enemy.Node.Position.Flat(Height) + Vector3.Transform(Vector3.UnitZ, rotation) * Gap;
            LaserFire(beams[i].Line, origin, rotation, layer, WallMask, beams[i].LaserPots);
        }
        beginRotate *= Space.Yaw(rotateSpeed * Time.Delta);
    }

    /// <summary>Draws one beam up to the wall for one frame, and hurts whoever stands in it.</summary>
    private void LaserFire(Line line, Vector3 pos, Quaternion rotate, uint layerMask, uint wallLayerMask, Node?[] laserPots) {
        line.Node.Active = true;
        var direction = Vector3.Transform(Vector3.UnitZ, rotate);
        if (Physics.Ray(pos, direction, BeyondEveryWall, wallLayerMask, out var wall)) {
            laserPots[0]?.Position = pos;
            laserPots[1]?.Position = wall.Point;
            line.Points.Clear();
            line.Points.Add(pos);
            line.Points.Add(wall.Point);
            line.Material.Offset += new Vector2(Math.Sign(MathF.Round(direction.X, 4)) * Time.Delta, 0);
        }
        if (ExTools.PathRay(line, layerMask) is not { Count: > 0 } touched) return;
        foreach (var body in touched.ToArray()) body.Node.Get<CharacterBase>()?.TakeDamage(enemy.GetDamage().RollAs(DamageSource.EnemyBullet));
    }

    private void End() {
        foreach (var (line, laserPots) in beams) {
            if (line.Alive()) line.Node.Active = false;
            foreach (var end in laserPots) {
                if (!end.Alive()) continue;
                ExTools.StopParticles(end);
                ObjectPool.GetInstance().RecycleObj(end);
            }
        }
        // Thorns may kill the enemy in the middle of a sweep.
        beams.Clear();
        enemy.AtkEnd();
    }
}
