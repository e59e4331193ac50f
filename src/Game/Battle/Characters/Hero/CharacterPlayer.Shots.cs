using System.Globalization;

namespace Lanternwood.Game;

// Everything that the hero throws or shoots.
partial class CharacterPlayer {
    /// <summary>Factor on the damage of a shot that has rolled a buff.</summary>
    private const float BuffedShotScale = 4;
    private const float PushDistance = 8;
    private const float PushSpeed = 30;
    private const float PushTime = 0.5f;

    /// <summary>One shot, with all that the run's skills make of it.</summary>
    public Node? Fire(Template? template, DamageInfo finalDamage, Vector3 bulletPos,
        Quaternion targetQuaternion, Vector3? targetPos = null, bool isAdditionBuff = false) {
        if (template is null) {
            Log.Error($"{Node.Source}: {Node.Name} has no bullet");
            return null;
        }
        string name = template.Name;
        AdditionInfo? buff = null;
        if (isEnergyShoot) {
            isEnergyShoot = false;
            name = "EnergyShootBullet";
        }
        else if (RollBuff(ref finalDamage, isAdditionBuff) is { } rolled) {
            name += "_" + rolled.additionType;
            buff = rolled.Clone();
            finalDamage.additionBuff = buff;
        }
        if (ObjectPool.GetInstance().GetObj(name, bulletPos, targetQuaternion) is not { } shot || shot.Get<BulletBase>() is not { } bullet)
            return null;
        shot.Layer = bulletLayer;
        bullet.speed = bulletSpeed;
        bullet.finalDamageInfo = finalDamage;
        bullet.catapultWallMax = Skills.maxCatapultWall;
        bullet.target = targetPos ?? TargetPosition;
        bullet.bulletAttribute.AddRange(bulletAttribute);
        kit.PrepareShot(bullet);
        bullet.Init();
        bullet.penetratScale = penetratScale;
        kit.OnShot(bullet, buff);
        return shot;
    }

    /// <summary>Draws one of the run's buffs by their chances, and strengthens the hit. A sure draw leaves the hit as it is.</summary>
    private static AdditionInfo? RollBuff(ref DamageInfo hit, bool isSure) {
        float sum = 0;
        foreach (float chance in Skills.additionBuffRange.Values) sum += chance;
        if (!isSure) {
            if (!Rng.Game.Chance(sum)) return null;
            hit.ChangeDamageByScale(BuffedShotScale);
        }
        foreach (var (buff, chance) in Skills.additionBuffRange) {
            if (Rng.Game.Range(0, sum) < chance) return buff;
            sum -= chance;
        }
        return null;
    }

    /// <summary>The volley: as many shots to the front, the sides, the back and between as the skills say.</summary>
    [Operation]
    public void FireAttack() {
        if (isWalk) return;
        var hit = GetDamage(calculateAtkCount: true);
        FaceTarget();
        // The extra actions may move him; the volley leaves from where it was aimed.
        var from = muzzle!.Position;
        var heading = Node.Rotation;
        for (int i = 0; i < onFireAttack.Count; i++) onFireAttack[i]();
        FireVolley(hit, from, heading);
    }

    public void FireVolley(DamageInfo hit, Vector3 muzzlePosition, Quaternion aim) {
        var pattern = new VolleyPattern(Front: Skills.frontAtk, Slopes: Skills.slopeAtk, Sides: Skills.sideAtk, Back: Skills.behindAtk);
        var center = muzzlePosition + Vector3.Transform(Vector3.UnitZ, aim);
        foreach (var (position, rotation) in pattern.Shots(center, aim)) Fire(bulletPrb, hit, position, rotation);
        if (kit.volleySound is { } sound) MusicManager.PlaySoundA("Sound/" + sound.Name);
    }

    /// <summary>Strikes all enemies around him: "radius_chance".</summary>
    [Operation]
    public void MeleeAttack(string args) {
        var culture = CultureInfo.InvariantCulture;
        if (args.Split('_') is not [var first, var second, ..]
            || !float.TryParse(first, culture, out float radius)
            || !float.TryParse(second, culture, out float chance)) {
            Log.Error($"{Node.Source}: MeleeAttack takes a radius and a chance, not '{args}'");
            return;
        }
        if (chance < Rng.Game.Value()) return;
        var hit = GetDamage().ChangeDamageByScale(Skills.rangeAttackDamageScale);
        foreach (var enemy in EnemiesAround(radius, precision: 90)) enemy.TakeDamage(hit);
        RangeBeatBack(radius, ObjectPool.GetInstance().GetPrefab("fx_skill_3009"));
    }

    /// <summary>Pushes all enemies around him away.</summary>
    public void RangeBeatBack(float radius, Template? particlePrefab) {
        if (particlePrefab is not null) ParticleManager.PlayParticle(particlePrefab.Name, Node.Position, Node.Rotation);
        foreach (var enemy in EnemiesAround(radius)) {
            var place = enemy.Node.Position;
            var goal = place + PushDistance * Space.Normalize(place - Node.Position);
            enemy.AdditionTrigger(new(AdditionType.Drag, PushSpeed, PushTime) { objectArgs = goal });
        }
    }
}
