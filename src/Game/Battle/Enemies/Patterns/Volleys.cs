namespace Lanternwood.Game;

/// <summary>Attacks of many shots.</summary>
internal sealed class Volleys(CharacterEnemy enemy) {
    private const float VolleyGap = 0.3f, FanHalf = 45;

    private Node Muzzle => enemy.muzzle!;
    private string Bullet => enemy.bulletPrb!.Name;

    /// <summary>The enemy's volley, so many times.</summary>
    public void Repeat(int count) {
        enemy.DoAttack();
        if (count <= 1) return;
        var series = Tween.Sequence(enemy.UntilStopped);
        for (int i = 1; i < count; i++) series.Wait(VolleyGap).Call(enemy.DoAttack);
    }

    /// <summary>count_random[_slowest_fastest]: stray shots, made by their rotation and number.</summary>
    public void Fan(PatternText text, Func<Quaternion, int, Node?> shoot) {
        var (slowest, fastest) = text.Has(3) ? (text.Number(2), text.Number(3)) : (0, 0);
        for (int i = 0; i < text.Int(0); i++) {
            var euler = Muzzle.Euler;
            var bullet = shoot(Space.Turn(euler with { Y = euler.Y + Rng.Game.Range(-FanHalf, FanHalf) }), i);
            if (bullet?.Get<BulletBase>() is { } shot && (slowest, fastest) != (0, 0)) shot.speedScale = Rng.Game.Range(slowest, fastest);
        }
    }

    /// <summary>One at the hero, the others anywhere in the room.</summary>
    public void Lobs(int count) {
        if (enemy.TargetPlayer is not { } hero) return;
        Throw(hero.Node.Position);
        for (int i = 1; i < count; i++) Throw(enemy.FindPathByFloor(EnemyMove_Type.Ground));

        void Throw(Vector3 target) => enemy.Fire(Bullet, Muzzle.Position + enemy.Node.Forward, Muzzle.Rotation, isRandomShot: false, target);
    }

    /// <summary>See <see cref="CharacterEnemy.DelayShot"/>.</summary>
    public void Series(PatternText text) {
        float gap = text.Number(1);
        float stray = text.Number(2);
        float step = text.Number(3);
        var euler = Muzzle.Euler;
        Shoot(Muzzle.Rotation, isRandom: text.Flag(4, otherwise: false));
        enemy.damageValueInfo.finalValue = enemy.damageValueInfo.baseValue;
        var series = Tween.Sequence(enemy.UntilStopped);
        for (int i = 1; i < text.Int(0); i++) {
            float turn = step != -1 ? step * i : Rng.Game.Range(-stray, stray);
            series.Wait(gap).Call(() => Shoot(Space.Turn(euler with { Y = euler.Y + turn }), isRandom: false));
        }
        if (text.Flag(5, otherwise: true)) series.OnKill(enemy.AtkEnd);

        void Shoot(Quaternion rotation, bool isRandom) => enemy.Fire(Bullet, Muzzle.Position + enemy.Node.Forward, rotation, isRandom);
    }
}
