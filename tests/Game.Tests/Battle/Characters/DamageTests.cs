/*
 * Checks what a hit does to a bare fighter and to the one who dealt it. The table Hits feeds
 * Hit(), which takes one blow through TakeDamage and compares the returned amount with the health
 * and shield that are left. The other tests cover what needs more than one blow or fighter: the
 * guard after a hit, thorns and life drain, buffs carried by a hit, and the DamageInfo record
 * itself.
 */
namespace Lanternwood.Game.Tests;

/// <summary>
/// The result of TakeDamage is what was really taken from shield and health together, so 500
/// against 30 health returns 30. Tenacity of 0.25 turns 10 into 7.5 and then 7, and 11 into 8.25,
/// then 8, which a crit of 1.5 makes 12. A blocked hit costs one point, but none if the fighter has
/// just one left.
/// </summary>
public sealed class DamageTests : Arena {
    // Health and shield, what is special about hit and victim, and what is left.
    public static TheoryData<string, int, int, int, Action<Dummy>?, Func<DamageInfo, DamageInfo>?, int, int, int> Hits => new() {
        { "the shield goes first", 10, 5, 8, null, null, 8, 7, 0 },
        { "shield and health together", 10, 5, 15, null, null, 15, 0, 0 },
        { "no more than there is", 30, 0, 500, null, null, 30, 0, 0 },
        { "a head shot takes all", 30, 20, 1, null, static h => h with { isHeadShot = true }, 50, 0, 0 },
        { "but not from the immune", 30, 20, 1, static v => v.AdditionTrigger(new(AdditionType.免疫爆头, 0, 9)), static h => h with { isHeadShot = true }, 1, 30, 19 },
        { "tenacity cuts", 100, 0, 10, static v => v.tenacity = 0.25f, null, 7, 93, 0 },
        { "tenacity first, then the crit", 100, 0, 11, static v => v.tenacity = 0.25f, static h => h with { critMult = 1.5f }, 12, 88, 0 },
        { "a factor below 1 is none", 100, 0, 10, null, static h => h with { critMult = 0.5f }, 10, 90, 0 },
        { "against hits without defence it is no help", 100, 0, 10, static v => v.tenacity = 0.25f, static h => { h.SourceType = DamageSource.Undefended; return h; }, 10, 90, 0 },
        { "a blocked hit costs a point", 100, 0, 500, static v => v.injureProtect = 1, null, 1, 99, 0 },
        { "and so does one that he pays himself", 100, 0, 10, static v => v.injureProtect = 1, static h => { h.SourceType = DamageSource.Undefended; return h; }, 1, 99, 0 },
        { "but never the last one", 1, 0, 500, static v => v.injureProtect = 1, null, 0, 1, 0 },
        { "nothing is felt while invincible", 100, 0, 10, static v => v.AdditionTrigger(new(AdditionType.Invincible, 0, 9)), null, 0, 100, 0 },
        { "a dodge", 100, 0, 10, static v => v.dodge = 1, null, 0, 100, 0 },
    };

    /// <summary>
    /// The victim is prepared after the shield is added and before the hit. The name of the case is
    /// part of the compared tuple, so a failure shows which one it was. isDead must stay false even
    /// in the cases that end at 0 health: for a Dummy, losing all health does not set it.
    /// </summary>
    [Theory, MemberData(nameof(Hits))]
    public void Hit(string what, int health, int shield, int damage, Action<Dummy>? victim, Func<DamageInfo, DamageInfo>? hit, int done, int healthLeft, int shieldLeft) {
        var fighter = Fighter(health);
        fighter.AddShieldValue(shield);
        victim?.Invoke(fighter);
        var info = new DamageInfo(damage);
        int result = fighter.TakeDamage(hit?.Invoke(info) ?? info);
        Assert.Equal((what, done, healthLeft, shieldLeft), (what, result, fighter.currentHp, fighter.hpController!.curShieldValue));
        Assert.False(fighter.isDead);
    }

    /// <summary>
    /// Only the first ordinary hit starts the guard of 0.5 s. Ticks pass through it, and since the
    /// tick is a copy of the hit, it carries the same onDamage. After 26 frames (0.52 s) the guard
    /// is over. The four calls heard are one hit, two ticks and the dodged hit.
    /// </summary>
    [Fact]
    public void Second_hit_within_the_interval_is_lost_but_ticks_are_not() {
        var fighter = Fighter(setUp: static d => d.injuredCd = 0.5f);
        // What he pays himself guards him from nothing, and isn't asked while he is guarded.
        var price = new DamageInfo(10, sourceType: DamageSource.Undefended);
        int heard = 0;
        var hit = new DamageInfo(10) { onDamage = () => heard++ };
        Assert.Equal([10, 10, 0, 0], [fighter.TakeDamage(price), fighter.TakeDamage(hit), fighter.TakeDamage(hit), fighter.TakeDamage(price)]);
        var tick = hit with { attributePersistence = true, attribute = ElementAttribute.FIRE };
        Assert.Equal([10, 10], [fighter.TakeDamage(tick), fighter.TakeDamage(tick)]);
        fighter.dodge = 1;
        Frames(26);
        // A dodged hit is still heard of, a refused one is not.
        Assert.Equal(0, fighter.TakeDamage(hit));
        Assert.Equal(4, heard);
    }

    /// <summary>
    /// The hit of 100 takes the victim to 4900, his thorns of 1 return 100, and the attacker's
    /// thorns of 0.5 send 50 back; there it ends, or the two would go on hitting each other.
    /// </summary>
    [Fact]
    public void Thorns_and_life_come_back_and_end() {
        var attacker = Fighter(1000, setUp: static d => { d.thorns.baseValue = 0.5f; d.suckBlood = 0.2f; });
        var victim = Fighter(5000, setUp: static d => d.thorns.baseValue = 1);
        attacker.UpdateThorns();
        victim.UpdateThorns();
        // No life is drained here, as this hit doesn't set canSuckBlood.
        victim.TakeDamage(new(100, attacker));
        Assert.Equal((4850, 900), (victim.currentHp, attacker.currentHp));
        victim.thorns.finalValue = 0;
        attacker.SetHp(500);
        // A fifth of 1000 would be 200, but only 100 comes back.
        victim.TakeDamage(new(1000, attacker, canSuckBlood: true));
        Assert.Equal(600, attacker.currentHp);
        attacker.suckBlood = 0.25f;
        // A quarter of 7 is 1.75, and each of the four hits brings one whole point.
        for (int hit = 0; hit < 4; hit++) victim.TakeDamage(new(7, attacker, canSuckBlood: true));
        Assert.Equal(604, attacker.currentHp);
    }

    /// <summary>
    /// One DamageInfo can reach several victims, so an immune one must refuse the buff without
    /// removing it from the record. The second blow shows that a buff on a hit reaches Freeze()
    /// with its duration.
    /// </summary>
    [Fact]
    public void One_immune_victim_leaves_the_stun_to_the_others() {
        var immune = Fighter();
        var other = Fighter();
        immune.AdditionTrigger(new(AdditionType.免疫击晕, 0, float.PositiveInfinity));
        var blast = new DamageInfo(10) { additionBuff = new(AdditionType.Freeze, 0, 2) };
        var stun = new DamageInfo(10) { additionBuff = new(AdditionType.Vertigo, 0, 2) };
        immune.TakeDamage(stun);
        Assert.Equal(AdditionType.Vertigo, stun.additionBuff.additionType);
        other.TakeDamage(blast);
        Assert.Equal(["freeze 2"], other.Calls);
    }

    /// <summary>
    /// Halves go to the even number: 5 x 0.5 = 2.5 becomes 2, and 7 x 0.5 = 3.5 becomes 4. The
    /// scaling changes the record it is called on as well as returning one.
    /// </summary>
    [Fact]
    public void Record_scales_to_even_and_rolls_by_its_source() {
        var hit = new DamageInfo(5) { toFlyDamage = 7 };
        var copy = hit.ChangeDamageByScale(0.5f);
        Assert.Equal((2, 4, 2), (hit.damage, hit.toFlyDamage, copy.damage));
        var fierce = Fighter(setUp: static d => { d.critRate.finalValue = 1; d.critMult = 3; });
        // With a crit rate of 1 the result depends on the source alone. Each time SourceType is
        // set the factor is worked out anew, so it goes to 1 for DeathBomb and to 3 for
        // EnemyBullet on the same record.
        var info = new DamageInfo(5, fierce);
        Assert.Equal((1f, true, AdditionType.None), (info.critMult, info.isCrash, info.additionBuff.additionType));
        info.SourceType = DamageSource.DeathBomb;
        Assert.Equal(1, info.critMult);
        info.SourceType = DamageSource.EnemyBullet;
        Assert.Equal(3, info.critMult);
    }
}
