using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>Little Red Riding Hood lobs bombs over everything, at several enemies at once or in a spray.</summary>
public sealed class RedHoodKit : HeroKit {
    private const float ReachWhenCharged = 500;
    private const int EveryEnemy = 100;
    /// <summary>Factor on the radius of a blast that pulls enemies in.</summary>
    private const float DragRadiusScale = 3;
    private const int SplitPieces = 3;
    private const float SprayDamageScale = 1.2f;
    private const float JumpBackDistance = 5;
    private const float JumpBackHeight = 1.4f;
    private const string BlastPrefix = "Player_Explosion";

    /// <summary>The shot that rides under each lob while she holds her own prop.</summary>
    [Authored] public Template? prankBulletPrb;
    /// <summary>How the bomb in her hand looks with each element.</summary>
    [Authored] public List<NamedMaterial> materials = [];
    /// <summary>She aims at the farthest enemy in reach.</summary>
    public bool remoteAtkTarget;
    /// <summary>Further blasts that her lobs leave, with strength and duration.</summary>
    public Dictionary<Template, DamageScaleAndDuration> otherExplosion = [];
    /// <summary>Their order.</summary>
    public List<Template> otherExplosionKey = [];

    public override void Init(CharacterPlayer hero) {
        base.Init(hero);
        hero.bulletLayer = BattleLayers.BulletFlyPlayer;
        hero.onFireAttack.Add(AttackOthers);
        UpdateMaterial();
    }

    /// <summary>The bomb in her hand shows the element of her newest patch.</summary>
    public void UpdateMaterial() {
        string element = otherExplosionKey is [.., var newest] ? newest.Name.Replace(BlastPrefix, "") : "Fire";
        if (materials.Find(look => look.name == element) is not { } found) return;
        Hero.model?.Find("model/body/armR/bomb")?.Get<MeshView>()?.Material = found.material;
    }

    public override void ShowCharge(Node mark, bool isReady) {
        if (isReady == mark.Active) return;
        if (Has(Skill_Type.AllTargetAttack)) {
            mark.Active = isReady;
            if (isReady) Hero.atkDis.finalValue = ReachWhenCharged;
            else Hero.atkDis.Reset();
        }
        else if (Has(Skill_Type.Stingy)) mark.Active = isReady;
    }

    public override CharacterEnemy? ChooseTarget(EnemyManager enemies) {
        var inReach = enemies.canAtkEnemyIndexList;
        if (inReach.Count == 0) return null;
        return enemies.enemyList[remoteAtkTarget ? inReach[^1] : inReach[0]];
    }

    public override int ChooseClip(int ordinaryClip) {
        if (!Hero.IsCharged) return ordinaryClip;
        return Hero.ClipOf(Has(Skill_Type.AllTargetAttack) ? Skill_Type.AllTargetAttack : Skill_Type.Stingy) ?? ordinaryClip;
    }

    public override void OnShot(BulletBase bullet, AdditionInfo? buff) {
        if (bullet is not BulletHigh lob) return;
        if (Has(Prop_Item.小红帽专属)) {
            PrankAtk(lob, lob.Node.Position);
            lob.Node.Find("xing")?.Active = true;
        }
        if (buff?.additionType == AdditionType.Drag) lob.onHit += () => WidenBlast(lob);
        // Buffed lobs have blasts of their own.
        if (buff is not null) return;
        lob.explosionPrb = Skills.heroExplosion ?? lob.explosionPrb;
        if (Skills.splitBulletDamageScale > 0) lob.onHit += () => lob.Split(SplitPieces, Skills.splitBulletDamageScale);
        foreach (var extra in otherExplosionKey) lob.AddExplosion(extra, otherExplosion[extra]);
    }

    private static void WidenBlast(BulletHigh lob) {
        if (lob.existExplosion is [{ sphereCollider: { } area }, ..]) area.Radius *= DragRadiusScale;
    }

    /// <summary>A shot that follows a lob along the floor and hurts whom it passes.</summary>
    public void PrankAtk(BulletHigh bulletHigh, Vector3 bulletPos) {
        if (prankBulletPrb is null) return;
        var aim = Space.LookRotation((bulletHigh.target - bulletPos).Flat()) ?? Quaternion.Identity;
        if (ObjectPool.GetInstance().GetObj(prankBulletPrb.Name, bulletPos, aim)?.Get<EnergyShootBullet>() is not { } rider) return;
        rider.finalDamageInfo = Hero.GetDamage().ChangeDamageByScale(Basis(Prop_Item.小红帽专属));
        rider.speed = 0;
        rider.sourceBullet = bulletHigh;
        rider.Node.SetParent(bulletHigh.Node);
        rider.onFixedUpdate += () => rider.Node.Position = bulletHigh.Node.Position.Flat(bulletPos.Y);
        rider.Init();
    }

    private void AttackOthers() {
        if (!Hero.IsCharged) AtkRandomTraget(Skills.additionalAttackTarget);
        else if (Has(Skill_Type.Stingy)) AtkRandomArea(beginArea: -30, endArea: 30, precision: 10);
        else AtkRandomTraget(EveryEnemy);
    }

    /// <summary>Sprays <paramref name="precision"/> lobs between two angles, each to a random distance and with one of the run's buffs.</summary>
    public void AtkRandomArea(float beginArea, float endArea, int precision) {
        Hero.lastAtkTime = Time.Now;
        var muzzle = Hero.muzzle!;
        float scale = (Basis(Skill_Type.Stingy) * (Skills.additionBuffRange.Count - 1) + 1) * SprayDamageScale;
        for (int i = 0; i < precision; i++) {
            var hit = Hero.GetDamage(calculateAtkCount: true).ChangeDamageByScale(scale);
            var aim = muzzle.Rotation * Space.Yaw((endArea - beginArea) * i / precision + beginArea);
            var target = muzzle.Position + Vector3.Transform(Vector3.UnitZ, aim) * Rng.Game.Range(5, 40);
            if (Hero.Fire(Hero.bulletPrb, hit, muzzle.Position, aim, target, isAdditionBuff: true)?.Get<BulletHigh>() is not { } lob) continue;
            lob.speed = Rng.Game.Range(15, 20);
            lob.fixedHightScale = lob.speed / lob.fixedHight * 0.5f;
            if (Hero.model.Alive()) lob.Node.Find("model")?.LocalEuler = Hero.model.LocalEuler with { X = Rng.Game.Range(-180, 180) };
            lob.Init();
        }
    }

    /// <summary>Throws at so many of the other enemies in reach, chosen by selection sampling.</summary>
    public void AtkRandomTraget(int addEnemyTraget) {
        if (addEnemyTraget <= 0) return;
        var enemies = EnemyManager.instance;
        enemies.RefreshCanAtkEnemy();
        int others = enemies.canAtkEnemyIndexList.Count - 1;
        if (others < 1) return;
        int mainTarget = remoteAtkTarget ? others : 0;
        var hit = Hero.GetDamage(calculateAtkCount: true);
        int wanted = Math.Min(addEnemyTraget, others);
        int left = others;
        for (int i = 0; i <= others && wanted > 0; i++) {
            if (i == mainTarget) continue;
            if (Rng.Game.Below(0, left * 10) <= wanted * 10) {
                var enemy = enemies.enemyList[enemies.canAtkEnemyIndexList[i]];
                Hero.Fire(Hero.bulletPrb, hit, Hero.muzzle!.Position, Hero.muzzle.Rotation, enemy.Alive() ? enemy.Node.Position : null);
                wanted--;
            }
            left--;
        }
    }

    /// <summary>Leaps back for the rest of the attack.</summary>
    public void JumpBackwards() {
        if (!Hero.canChangeStatus || Hero.anim is not { } anim) return;
        string clip = CharacterPlayer.AttackClipName(Hero.attackClips.ElementAtOrDefault(Hero.curPlayClip));
        float length = anim.LengthOf(clip);
        if (length <= 0 || anim.EventsOf(clip) is not [var firstEvent, ..]) return;
        float time = Hero.atkCd * (1 - firstEvent.Time / length);
        if (time <= 0) return;
        Hero.canChangeStatus = false;
        Tween.Timer(Hero.UntilGone, time).Ease(Ease.Linear).InSteps()
            .OnUpdate(progress => {
                // The dead have no collider, and would slide into the wall.
                if (!Hero.isDead) Node.Position -= Node.Forward * (JumpBackDistance / time * Time.StepLength);
                Hero.model?.LocalPosition = Vector3.UnitY * (JumpBackHeight * MathF.Sin(progress * MathF.PI));
            })
            .OnKill(() => {
                if (Hero.Gone) return;
                Hero.model?.LocalPosition = Vector3.Zero;
                // A stun during the leap holds her until it ends.
                if (!Hero.ContainsBuff(AdditionType.Breaking)) Hero.canChangeStatus = true;
            });
    }
}
