namespace Lanternwood.Game;

/// <summary>Draws an enemy's volleys in the air, step by step. Enemies that have none go without.</summary>
public class BulletDrawer : FixedMainLoop {
    private const int FirstBurst = 200, BurstGap = 80;

    public CharacterEnemy enemy = null!;

    public override void Init() {
        base.Init();
        enemy = Node.Get<CharacterEnemy>()!;
    }

    /// <summary>Formations that are drawn cell by cell and sent off together come with the enemies that draw them.</summary>
    public void ShotAllBullets(string args) { }

    /// <summary>A bullet that sends others to both sides on its way, each of a volley a little later than the one before.</summary>
    public Node? SplitPathExtra(Quaternion rotation, int index) {
        if (enemy.bulletPrb is not { } kind || ObjectPool.GetInstance().GetObj(kind.Name, enemy.muzzle!.Position, rotation) is not { } made) return null;
        if (made.Get<BulletController>() is not { } shot) {
            Log.Error($"{kind.Path} needs a BulletController to fly in a volley");
            return made;
        }
        float speed = enemy.bulletSpeed;
        int damage = enemy.damageValueInfo.finalValue;
        shot.SetDamage(speed, damage, enemy);
        shot.Push(index * BurstGap + FirstBurst, () => {
            foreach (var side in shot.Split(90, 270)) side.SetDamage(speed, damage, enemy);
        });
        return made;
    }
}
