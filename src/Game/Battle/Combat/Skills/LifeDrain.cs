namespace Lanternwood.Game;

/// <summary>Bobby's aura: it hurts all enemies in his reach, and a mote from each flies to him and heals.</summary>
public static class LifeDrain {
    private const float Interval = 0.5f, MoteTime = 1, MoteHeight = 1;
    /// <summary>Share of the way left that a mote flies in each step.</summary>
    private const float MotePull = 0.1f;

    public static AdditionInfo Buff(CharacterPlayer hero, int amount) =>
        new(AdditionType.Absorb, duration: float.PositiveInfinity) { unitDuration = Interval, onUnit = () => Drain(hero, amount) };

    private static void Drain(CharacterPlayer hero, int amount) {
        if (hero.isDead) return;
        // All motes of one pulse heal by its last roll.
        int roll = 0;
        foreach (var enemy in hero.EnemiesAround(hero.atkDis.finalValue)) {
            roll = Space.Round(Rng.Game.Range(0.8f, 1.2f) * amount);
            var hit = hero.GetDamage().ChangeDamageByScale(0);
            hit.damage = roll;
            hit.damageValue = roll;
            enemy.TakeDamage(hit);
            SendMote(enemy.Node.Position, hero, () => hero.ReplyHp(roll, isAttackHp: false));
        }
    }

    private static void SendMote(Vector3 from, CharacterPlayer hero, Action arrive) {
        var pool = ObjectPool.GetInstance();
        if (pool.GetObj("fx_bobby_skill02", from.Flat(MoteHeight), Quaternion.Identity) is not { } mote) return;
        Tween.Timer(mote, MoteTime).InSteps()
            .OnUpdate(() => mote.Position = Space.Lerp(mote.Position, hero.Node.Position.Flat(MoteHeight), MotePull))
            .OnComplete(() => {
                pool.RecycleObj(mote);
                arrive();
            });
    }
}
