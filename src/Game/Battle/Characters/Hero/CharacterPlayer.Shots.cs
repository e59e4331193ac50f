using System.Globalization;

namespace Lanternwood.Game;

// Everything that the hero throws or shoots.
partial class CharacterPlayer {
    private const float BuffedShot = 4, ShadowDelay = 0.8f, WiderDrag = 3;

    /// <summary>One shot, with all that the run's skills make of it.</summary>
    public Node? Fire(Template? template, DamageInfo finalDamage, Vector3 bulletPos, Quaternion targetQuaternion, Vector3? targetPos = null, bool isAdditionBuff = false) {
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
            finalDamage.additionBuff = buff = rolled.Clone();
        }
        if (ObjectPool.GetInstance().GetObj(name, bulletPos, targetQuaternion) is not { } shot || shot.Get<BulletBase>() is not { } bullet) return null;
        shot.Layer = bulletLayer;
        var lob = bullet.GetType() == typeof(BulletHigh) ? (BulletHigh)bullet : null;
        if (lob is not null && buff?.additionType == AdditionType.Drag)
            lob.onHit += () => {
                if (lob.existExplosion is [{ sphereCollider: { } area }, ..]) area.Radius *= WiderDrag;
            };
        bullet.speed = bulletSpeed;
        bullet.finalDamageInfo = finalDamage;
        bullet.catapultWallMax = Skills.maxCatapultWall;
        bullet.target = targetPos ?? (enemyTarget.Alive() ? enemyTarget.Node.Position : targetPot);
        bullet.bulletAttribute.AddRange(bulletAttribute);
        if (Has(Skill_Type.Elsa_Light_Arrow)) {
            ref var split = ref bullet.splitInfo;
            split.canSplit.finalValue = true;
            (split.num, split.splitCount, split.scale, split.splitDelay, split.speed) = (2, 1, Basis(Skill_Type.Elsa_Light_Arrow), -1, 20);
        }
        bullet.Init();
        bullet.penetratScale = penetratScale;
        if (lob is not null) AddToLob(lob, bulletPos, buff is not null);
        return shot;
    }

    /// <summary>A shot may carry one of the run's buffs, and is then far stronger; some always do, as strong as others.</summary>
    private static AdditionInfo? RollBuff(ref DamageInfo hit, bool isSure) {
        float sum = 0;
        foreach (float chance in Skills.additionBuffRange.Values) sum += chance;
        if (!isSure) {
            if (!Rng.Game.Chance(sum)) return null;
            hit.ChangeDamageByScale(BuffedShot);
        }
        foreach (var (buff, chance) in Skills.additionBuffRange) {
            if (Rng.Game.Range(0, sum) < chance) return buff;
            sum -= chance;
        }
        return null;
    }

    private void AddToLob(BulletHigh lob, Vector3 from, bool isBuffed) {
        if (Props.IsHaveProp(Prop_Item.小红帽专属)) {
            PrankAtk(lob, from);
            lob.Node.Find("xing")?.Active = true;
        }
        if (isBuffed) return;
        if (Skills.splitBulletDamageScale > 0) lob.onHit += () => lob.Split(3, Skills.splitBulletDamageScale, 1, -1, 0);
        foreach (var extra in otherExplosionKey) lob.AddExplosion(extra, otherExplosion[extra]);
    }

    /// <summary>The volley: as many shots to the front, the sides, the back and between as the skills say.</summary>
    [Operation]
    public void FireAttack() {
        if (isWalk) return;
        var hit = GetDamage(true);
        FaceTarget();
        // What comes first may move him, but the volley was aimed.
        var (from, right, ahead, heading, aim) = (muzzle!.Position + Node.Forward, Node.Right, Node.Forward, Node.Euler, muzzle.Rotation);
        for (int i = 0; i < onFireAttack.Count; i++) onFireAttack[i]();
        Volley(hit, from, right, ahead, heading, aim);
        string? sound = playerRole switch {
            PlayerRole.Elsa => "Sound/elsa_atk_1",
            PlayerRole.LittleRedRidingHood => "Sound/sound_red_attack",
            PlayerRole.ALIBABA => "Sound/sound_shoot_weapon_1",
            _ => null,
        };
        if (sound is not null) MusicManager.PlaySoundA(sound);
    }

    private void Volley(DamageInfo hit, Vector3 from, Vector3 right, Vector3 ahead, Vector3 heading, Quaternion aim) {
        foreach (float x in Offset(Skills.frontAtk)) Fire(bulletPrb, hit, from + x * right, aim);
        var side = Offset(2 * Skills.sideAtk);
        for (int i = 0; i < side.Length; i++) Fire(bulletPrb, hit, from + side[i / 2] * ahead, Turned(i % 2 == 0 ? 90 : -90));
        foreach (float x in Offset(Skills.behindAtk)) Fire(bulletPrb, hit, from + x * right, Turned(-180));
        int gap = 90 / (Skills.slopeAtk + 1);
        for (int i = 1; i <= Skills.slopeAtk; i++) {
            Fire(bulletPrb, hit, from, Turned(-i * gap));
            Fire(bulletPrb, hit, from, Turned(i * gap));
        }

        Quaternion Turned(float yaw) => Space.Turn(heading with { Y = heading.Y + yaw });
    }

    /// <summary>A shadow stays behind and throws the same again.</summary>
    [Operation]
    public void ShadowAttack() {
        if (!Props.IsHaveProp(Prop_Item.阿里巴巴专属)) return;
        if (ObjectPool.GetInstance().GetObj("Shadow_Player", Node.Position, Node.Rotation) is not { } node || node.Get<ShadowPlayer>() is not { } shadow) return;
        if (enemyTarget.Alive()) node.LookAt(enemyTarget.Node.Position);
        shadow.PlayAttack(atkCd, () => {
            if (!this.Alive() || isDead) return;
            var hit = GetDamage().ChangeDamageByScale(Basis(Prop_Item.阿里巴巴专属));
            var muzzle = shadow.muzzle ?? node;
            Volley(hit, muzzle.Position + node.Forward, node.Right, node.Forward, node.Euler, muzzle.Rotation);
            MusicManager.PlaySoundA("Sound/sound_shoot_weapon_1");
        }, ShadowDelay);
    }

    /// <summary>A prank that rides along under a thrown bullet.</summary>
    public void PrankAtk(BulletHigh bulletHigh, Vector3 bulletPos) {
        var aim = Space.LookRotation((bulletHigh.target - bulletPos).Flat()) ?? Quaternion.Identity;
        if (prankBulletPrb is null || ObjectPool.GetInstance().GetObj(prankBulletPrb.Name, bulletPos, aim) is not { } node) return;
        if (node.Get<EnergyShootBullet>() is not { } prank) return;
        prank.finalDamageInfo = GetDamage().ChangeDamageByScale(Basis(Prop_Item.小红帽专属));
        prank.speed = 0;
        prank.sourceBullet = bulletHigh;
        node.SetParent(bulletHigh.Node);
        prank.onFixedUpdate += () => node.Position = bulletHigh.Node.Position.Flat(bulletPos.Y);
        prank.Init();
    }

    /// <summary>Little Red's volleys reach others too; charged, they rain on everyone.</summary>
    private void AttackOthers() {
        if (powerStorageSymbol is not { Gone: false, Active: true }) AtkRandomTraget(Skills.additionalAttackTarget);
        else if (Has(Skill_Type.Stingy)) AtkRandomArea(-30, 30, 10);
        else AtkRandomTraget(100);
    }

    /// <summary>Throws at random places between two angles.</summary>
    public void AtkRandomArea(float beginArea, float endArea, int precision) {
        lastAtkTime = Time.Now;
        float scale = (Basis(Skill_Type.Stingy) * (Skills.additionBuffRange.Count - 1) + 1) * 1.2f;
        for (int i = 0; i < precision; i++) {
            var hit = GetDamage(true).ChangeDamageByScale(scale);
            var aim = muzzle!.Rotation * Space.Yaw((endArea - beginArea) * i / precision + beginArea);
            var target = muzzle.Position + Vector3.Transform(Vector3.UnitZ, aim) * Rng.Game.Range(5, 40);
            if (Fire(bulletPrb, hit, muzzle.Position, aim, target, true)?.Get<BulletHigh>() is not { } lob) continue;
            lob.speed = Rng.Game.Range(15, 20);
            lob.fixedHightScale = lob.speed / lob.fixedHight * 0.5f;
            if (lob.Node.Find("model") is { } shape && model.Alive()) shape.LocalEuler = model.LocalEuler with { X = Rng.Game.Range(-180, 180) };
            lob.Init();
        }
    }

    /// <summary>Throws at some of the others in reach, each as likely.</summary>
    public void AtkRandomTraget(int addEnemyTraget) {
        if (addEnemyTraget <= 0) return;
        var enemies = EnemyManager.instance;
        enemies.RefreshCanAtkEnemy();
        int others = enemies.canAtkEnemyIndexList.Count - 1;
        if (others < 1) return;
        int main = remoteAtkTarget ? others : 0;
        int wanted = Math.Min(addEnemyTraget, others);
        var hit = GetDamage(true);
        int left = others * 10;
        int chances = wanted * 10;
        for (int i = 0, fired = 0; i <= others && fired < wanted; i++) {
            if (i == main) continue;
            if (Rng.Game.Below(0, left) <= chances) {
                var enemy = enemies.enemyList[enemies.canAtkEnemyIndexList[i]];
                Fire(bulletPrb, hit, muzzle!.Position, muzzle.Rotation, enemy.Alive() ? enemy.Node.Position : null);
                fired++;
                chances -= 10;
            }
            left -= 10;
        }
    }

    /// <summary>A blow at all around: "radius_chance".</summary>
    [Operation]
    public void MeleeAttack(string args) {
        var culture = CultureInfo.InvariantCulture;
        if (args.Split('_') is not [var first, var second, ..] || !float.TryParse(first, culture, out float radius) || !float.TryParse(second, culture, out float chance)) {
            Log.Error($"{Node.Source}: MeleeAttack takes a radius and a chance, not '{args}'");
            return;
        }
        if (chance < Rng.Game.Value()) return;
        var hit = GetDamage().ChangeDamageByScale(Skills.rangeAttackDamageScale);
        foreach (var found in ExTools.SectorRayCast(90, EnemyMask, Node.Position.Flat(1), Node.Rotation, 180, radius))
            found.Node.Get<CharacterBase>()?.TakeDamage(hit);
        RangeBeatBack(radius, ObjectPool.GetInstance().GetPrefab("fx_skill_3009"));
    }

    /// <summary>Throws all around back.</summary>
    public void RangeBeatBack(float radius, Template? particlePrefab) {
        if (particlePrefab is not null) ParticleManager.PlayParticle(particlePrefab.Name, Node.Position, Node.Rotation);
        foreach (var found in ExTools.SectorRayCast(135, EnemyMask, Node.Position.Flat(1), Node.Rotation, 180, radius)) {
            var place = found.Node.Position;
            found.Node.Get<CharacterBase>()?.AdditionTrigger(new(AdditionType.Drag, 30, 0.5f) { objectArgs = place + 8 * Space.Normalize(place - Node.Position) });
        }
    }

    /// <summary>Leaps back for the rest of the attack.</summary>
    public void JumpBackwards() {
        if (!canChangeStatus) return;
        string clip = Numbered("Atk", attackClips.ElementAtOrDefault(curPlayClip));
        if (anim is null || anim.LengthOf(clip) is not (> 0 and var length) || anim.EventsOf(clip) is not [var shot, ..]) return;
        float time = atkCd * (1 - shot.Time / length);
        if (time <= 0) return;
        canChangeStatus = false;
        Tween.Timer(Node, time).InSteps()
            .OnUpdate(() => Node.Position -= Node.Forward * (5 / time * Time.StepLength))
            .OnKill(() => canChangeStatus = true);
    }
}
