using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>A bullet in play, thrown again and again at what it can meet, or a blast among enemies. Best seen as a film.</summary>
public sealed class Shots : Exhibit {
    public override float Moment => 0.3f;
    public override IEnumerable<string> Subjects {
        get {
            StaticGroup<PrefabInfo>.Reload();
            return StaticGroup<PrefabInfo>.Infos.Values.Where(static row => IsShot(row.path)).Select(static row => row.name);
        }
    }

    private static bool IsShot(string path) => path.StartsWith("Bullet/", StringComparison.Ordinal) && !path.StartsWith("Bullet/Orbit/", StringComparison.Ordinal);

    public override void Build() {
        Practice.BuildEmpty();
        foreach (var (x, z) in ((float, float)[])[(0, 25), (-5, 20), (5, 15)])
            EnemyManager.instance.CreateEnemy(new(x, 0, z / LevelFloor.Stretch), 1001);
        new Node("thrower") { Position = new(0, 1, 4) }.Add<Thrower>().Name = Subject;
    }

    private sealed class Thrower : Component {
        public string Name = "";
        private float wait;
        private int count;

        protected override void OnFrame() {
            wait -= Time.Delta;
            if (wait > 0) return;
            wait = 0.25f;
            float[] courses = [0, -38, 30, 64];
            var thing = ObjectPool.GetInstance().GetObj(Name, Node.Position, Space.Yaw(courses[count++ % 4]));
            if (thing?.Get<ExplosionBase>() is { } blast) {
                thing.Position = new(0, 0.1f, 14);
                blast.FinalDamageInfo = new(10, GameManager.instance.player);
                wait = 3;
            }
            if (thing?.Get<BulletBase>() is not { } bullet) return;
            bullet.catapultWallMax = 2;
            bullet.target = new Vector3(0, 0, 4) + bullet.Node.Forward * 14;
            bullet.finalDamageInfo = new(10);
            // Every fourth one splits, if it can.
            if (count % 4 == 1 && bullet.splitBulletName != "") bullet.splitInfo = new() { canSplit = new() { finalValue = true }, num = 5, scale = 0.5f, splitCount = 2, splitDelay = 0.3f, speed = 12 };
            bullet.Init();
        }
    }
}
