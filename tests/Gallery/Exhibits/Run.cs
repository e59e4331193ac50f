using System.Globalization;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The real game, played by someone who dodges a little, and walks on when a room is empty ("run:90": a picture after 90 s).</summary>
public sealed class Run : Exhibit {
    public override float Moment => Subject.Length > 0 ? float.Parse(Subject, CultureInfo.InvariantCulture) : 4;

    public override void Build() {
        Startup.Init(Directory.CreateTempSubdirectory("lanternwood-run-").FullName, 1);
        Templates.Load("Prefab/Managers")!.Make();
        GameManager.instance.StartGame(1);
        new Node("Bot") { Survives = true }.Add<Bot>();
    }

    private sealed class Bot : Component {
        private float until;
        private Vector3 last;
        private Key[] keys = [];

        protected override void OnFrame() {
            if (GameManager.instance.player is not { Gone: false, Node.Position: var here } hero) return;
            if (Time.Now >= until) {
                bool isStuck = keys.Length > 0 && Vector3.Distance(here, last) < 0.3f;
                last = here;
                until = Time.Now + (isStuck ? 0.6f : 0.25f);
                if (isStuck) keys = Towards(new(Rng.Looks.Range(-1, 1), 0, Rng.Looks.Range(-1, 1)));
                else keys = EnemyManager.instance.GetEnemyCount() == 0 ? Towards(WayOut(here)) : Dodge(here);
            }
            foreach (var key in (Key[])[Key.W, Key.A, Key.S, Key.D]) Input.Tell(key, !hero.isDead && keys.Contains(key));
        }

        /// <summary>The next step round whatever stands between here and the gate.</summary>
        private static Vector3 WayOut(Vector3 here) {
            const int middle = LevelFloor.Columns / 2;
            int column = Math.Clamp((int)MathF.Round((here.X + 10) / LevelFloor.TileWidth), 0, LevelFloor.Columns - 1);
            int row = Math.Max((int)MathF.Round(here.Z / LevelFloor.TileDepth), 0), rows = NavGrid.Rows;
            if (row >= rows - 1 && column == middle) return new(MathF.Abs(here.X) > 0.4f ? -here.X : 0, 0, 1);
            // Spreads from the gate until it meets the hero.
            var reached = new HashSet<(int, int)> { (middle, rows - 1) };
            var queue = new Queue<(int Column, int Row)>(reached);
            while (queue.TryDequeue(out var at))
                foreach (var (x, z) in ((int, int)[])[(0, -1), (-1, 0), (1, 0), (0, 1)]) {
                    var next = (Column: at.Column + x, Row: at.Row + z);
                    if (next == (column, row)) return new Vector3(at.Column * LevelFloor.TileWidth - 10, 0, at.Row * LevelFloor.TileDepth) - here;
                    if (NavGrid.IsFree(next.Column, next.Row) && reached.Add(next)) queue.Enqueue(next);
                }
            return Vector3.UnitZ;
        }

        /// <summary>Out of the way of what comes near, else stand and throw.</summary>
        private static Key[] Dodge(Vector3 here) {
            foreach (var bullet in Node.AllInScene<BulletBase>()) {
                if (bullet.Node.Layer is not (BattleLayers.BulletEnemy or BattleLayers.BulletGhost)) continue;
                var way = here - bullet.Node.Position;
                if (way.Length() < 6 && Vector3.Dot(Space.Normal(way), bullet.Node.Forward) > 0.8f)
                    return Towards(Vector3.Cross(bullet.Node.Forward, Vector3.UnitY) * (here.X > 0 ? -1 : 1) * MathF.Sign(bullet.Node.Forward.Z + 0.01f));
            }
            foreach (var enemy in EnemyManager.instance.enemyList)
                if (Vector3.Distance(enemy.Node.Position, here) < 2.2f) return Towards(here - enemy.Node.Position + new Vector3(-here.X / 4, 0, 2));
            // Towards whoever hides, a little askew.
            if (GameManager.instance.player.enemyTarget is { Gone: false, Node.Position: var there } &&
                Physics.Ball(here.Flat(0.5f), 0.4f, there - here, Vector3.Distance(here, there), 1u << BattleLayers.Brrier, out _) && Rng.Looks.Chance(0.4f))
                return Towards(there - here + new Vector3(Rng.Looks.Range(-6, 6), 0, 0));
            return [];
        }

        private static Key[] Towards(Vector3 way) {
            var keys = new List<Key>();
            float longest = MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) * 0.4f;
            if (MathF.Abs(way.X) > longest) keys.Add(way.X > 0 ? Key.D : Key.A);
            if (MathF.Abs(way.Z) > longest) keys.Add(way.Z > 0 ? Key.W : Key.S);
            return [.. keys];
        }
    }
}
