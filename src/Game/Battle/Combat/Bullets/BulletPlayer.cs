namespace Lanternwood.Game;

/// <summary>The hero's straight shot: it can chain to the next enemy, go through, bounce off walls, and shows its element.</summary>
public sealed class BulletPlayer : BulletBase {
    private const float ChainReach = 10, ShockForce = 4.5f;

    /// <summary>Chains made from enemy to enemy.</summary>
    public int catapultEnemy;
    /// <summary>How it looks with an element, one at a time.</summary>
    [Authored] public Node? fireBullet, posionBullet, iceBullet, thunderBullet, normalBullet;

    public override void Init(object? arg = null) {
        catapultEnemy = 0;
        base.Init(arg);
        HideElements();
        normalBullet?.Active = false;
        var element = bulletAttribute.Count == 0 ? ElementAttribute.NULL : bulletAttribute[Rng.Looks.Below(0, bulletAttribute.Count)];
        var look = element switch {
            ElementAttribute.POISON => posionBullet,
            ElementAttribute.FIRE => fireBullet,
            ElementAttribute.ICE => iceBullet,
            ElementAttribute.THUNDER => thunderBullet,
            _ => normalBullet,
        };
        look?.Active = true;
        look?.GetBelow<Trail>()?.Clear();
    }

    private void HideElements() {
        fireBullet?.Active = false;
        posionBullet?.Active = false;
        iceBullet?.Active = false;
        thunderBullet?.Active = false;
    }

    public override void HitEvent(in Contact collision) {
        if (collision.Node.Tag != "Enemy") {
            CatapultWall(collision);
            ParticleManager.PlayParticle_BulletHit(BulletEffectType.DartBullet, collision.Point);
            return;
        }
        if (collision.Node.Get<CharacterBase>() is not { } enemy) return;
        var hero = GameManager.instance.player;
        if (hero.Get<HeroKit>()?.shotHitSound is { } sound) MusicManager.PlaySoundMustPlay("Sound/" + sound.Name);
        var skills = SkillManager.instance;
        if (skills.IsHaveSkill(Skill_Type.ALIBABA_ELEMENT_POWER)) {
            var extra = hero.GetDamage();
            extra.ChangeDamageByScale(BasisOf(Skill_Type.ALIBABA_ELEMENT_POWER) * (bulletAttribute.Count + 1));
            enemy.TakeDamage(extra.RollAs(DamageSource.Hero));
        }
        enemy.TakeDamage(finalDamageInfo);
        enemy.PropertyDamage(bulletAttribute);
        enemy.BeatBack(Node.Forward * (hero.beatBack * (skills.IsHaveSkill(Skill_Type.SHOCK_SHOOT) ? ShockForce : 1)));
        onHit?.Invoke();
        // It may have split.
        if (!Active) return;
        if (skills.maxCatapultEnemy != 0) ChainToNext(enemy, skills.maxCatapultEnemy);
        else if (penetratScale > 0) finalDamageInfo.ChangeDamageByScale(penetratScale);
        else Recycle();
    }

    /// <summary>Turns to the enemy next to the one just hit.</summary>
    private void ChainToNext(CharacterBase hit, int maxChains) {
        if (catapultEnemy >= maxChains || NearestOther(hit) is not { } next) {
            Recycle();
            return;
        }
        Node.LookAt(next.Node.Position.Flat(Node.Position.Y));
        catapultEnemy++;
        finalDamageInfo.ChangeDamageByScale(BasisOf(Skill_Type.CATAPULT_ENEMY));
        finalDamageInfo.ReCalculate();
    }

    private static CharacterEnemy? NearestOther(CharacterBase hit) {
        CharacterEnemy? next = null;
        float nearest = ChainReach;
        foreach (var enemy in EnemyManager.instance.enemyList) {
            if (enemy.Node == hit.Node || !enemy.Alive()) continue;
            float distance = Vector3.Distance(enemy.Node.Position, hit.Node.Position);
            if (distance > nearest || (distance == nearest && next is not null)) continue;
            nearest = distance;
            next = enemy;
        }
        return next;
    }

    public override void CatapultWall(in Contact collision) {
        if (Bounce(collision)) {
            finalDamageInfo.ReCalculate();
            return;
        }
        PlayDisParticle(collision.Point);
        Recycle();
    }

    protected override void OnDisabled() {
        base.OnDisabled();
        HideElements();
    }
}
