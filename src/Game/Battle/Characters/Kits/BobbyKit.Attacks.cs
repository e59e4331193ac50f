using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// What the events of his clips call: sweeps, the spin, the sprint, the great strike.
partial class BobbyKit {
    private const string SpinTween = "RotateAttackTween";
    private const string SprintTween = "Sprint";
    private const float LongestSpin = 10;
    private const float SpinShieldInterval = 2;
    /// <summary>The width of the fighter that the spin's effect was made for.</summary>
    private const float SpinEffectSize = 5.5f;
    private const float LongestSprint = 0.8f;
    private const float SprintReach = 3;
    private const float SprintDamageScale = 1.5f;
    private const float SprintProtection = 1;
    /// <summary>Cosine of the angle to a surface's normal beyond which he runs into it, not along it.</summary>
    private const float HeadOn = -0.5f;

    /// <summary>scale_halfAngle_rangeFactor_isSkill_ragePerHit: a sweep that knocks enemies back.</summary>
    [Operation]
    public void RangeRaycastAttack(string? args) {
        var text = new PatternText(string.IsNullOrEmpty(args) ? "1_30_1_false_0" : args);
        var bonus = text.Flag(3) ? DamageBonusType.Skill : DamageBonusType.Normal;
        Sweep(scale: text.Number(0), halfAngle: text.Number(1), rangeFactor: text.Number(2), bonus, ragePerHit: text.Number(4));
    }

    private void Sweep(float scale, float halfAngle, float rangeFactor, DamageBonusType bonus, float ragePerHit) {
        var enemies = Hero.EnemiesInFan(halfAngle, rangeFactor * Hero.atkDis.finalValue);
        var hit = Hero.GetDamage(calculateAtkCount: true, isSkill: bonus).ChangeDamageByScale(scale);
        if (ragePerHit > 0) hit.onDamage += () => AddRageValue(ragePerHit * addRageMult);
        foreach (var enemy in enemies) Strike(enemy, hit);
    }

    /// <summary>He spins until his rage is spent, and can be steered meanwhile.</summary>
    public void BeginRotateAttack() {
        BeginLongAttack();
        Hero.anim?.Play("RotateAtk", start: 0);
        isRotate = true;
        Hero.SetAdditionOverAttack(AdditionType.免疫击晕);
        var effect = ParticleManager.PlayParticleBySelf("RevolveClockWise", Node);
        if (effect is not null) Hero.SetParticleSizeByBase(effect, SpinEffectSize, ParticlePosType.Center);
        float sinceHit = 0;
        float sinceShield = 0;
        Keep(SpinTween, effect, Tween.Timer(Hero.UntilGone, LongestSpin).OnUpdate(() => {
            if (!isInRage) {
                Hero.AtkEnd();
                return;
            }
            if (IsDue(ref sinceHit, rotateAttackDamageUnit))
                Sweep(Basis(Skill_Type.RotateAttack), halfAngle: 180, rangeFactor: 1, DamageBonusType.Skill, ragePerHit: 0);
            if (IsDue(ref sinceShield, SpinShieldInterval)) SkillAddShield();
        }));

        static bool IsDue(ref float clock, float interval) {
            bool isDue = clock >= interval;
            clock = isDue ? 0 : clock + Time.Delta;
            return isDue;
        }
    }

    /// <summary>He charges straight ahead, up to the first enemy or obstacle.</summary>
    public void BeginSprint() {
        BeginLongAttack();
        isSprint = true;
        Hero.SetInHard();
        if (Has(Prop_Item.托尔专属)) Hero.AdditionTrigger(new(AdditionType.OnceInvincible, 0, SprintProtection));
        var effect = ParticleManager.PlayParticleBySelf("fx_bobby_skill03", Node);
        Keep(SprintTween, effect, Tween.Timer(Hero.UntilGone, LongestSprint).InSteps().OnUpdate(SprintStep));
    }

    private void BeginLongAttack() {
        Hero.anim?.SetBool("IsAttacking", true);
        Hero.anim?.SetBool("IsWalk", false);
        Hero.canBeAtk = false;
    }

    /// <summary>Keeps the timer of a long attack under its name. The attack and its effect end with it.</summary>
    private void Keep(string name, Node? effect, Tween timer) {
        if (Hero.tDic.Remove(name, out var older)) older.Kill();
        if (effect is not null) ExTools.PlayParticles(effect);
        Hero.tDic[name] = timer.OnComplete(Hero.AtkEnd).OnKill(() => {
            if (effect.Alive()) ExTools.StopParticles(effect);
        });
    }

    private void SprintStep() {
        if (EnemyAhead() is not { } enemy) {
            Node.Position += Node.Forward * (sprintSpeed * Time.StepLength);
            return;
        }
        Strike(enemy, Hero.GetDamage(calculateAtkCount: true, isSkill: DamageBonusType.Normal).ChangeDamageByScale(SprintDamageScale));
        Hero.AtkEnd();
    }

    /// <summary>Probes with three rays: from his right side, his left side and his middle.</summary>
    private CharacterBase? EnemyAhead() {
        var body = Hero.collider.Bounds;
        foreach (int side in (ReadOnlySpan<int>)[1, -1, 0]) {
            var from = body.Center + Node.Right * (side * body.Extents.X);
            if (Physics.Ray(from, Node.Forward, body.Extents.Z + SprintReach, CharacterBase.EnemyMask, out var hit))
                return hit.Node.Get<CharacterBase>();
        }
        return null;
    }

    protected override void OnContactBegin(in Contact contact) => EndSprintAt(contact.Node);

    // A sprint that starts at an obstacle begins no new contact with it.
    protected override void OnContactStay(in Contact contact) {
        if (isSprint && Vector3.Dot(contact.Normal, Node.Forward) < HeadOn) EndSprintAt(contact.Node);
    }

    private void EndSprintAt(Node obstacle) {
        if (isSprint && obstacle.Layer is BattleLayers.Default or BattleLayers.Water or BattleLayers.Brrier) Hero.AtkEnd();
    }

    /// <summary>name_distance: the great strike, an explosion so far in front of him.</summary>
    [Operation]
    public void ExplosionSelf(string args) {
        var text = new PatternText(args);
        var place = Hero.muzzle!.Position.Flat() + Node.Forward * text.Number(1);
        if (ObjectPool.GetInstance().GetObj(text[0], place, Node.Rotation)?.Get<ExplosionBase>() is not { } explosion) return;
        float extraCritRate = Has(Skill_Type.Violence) ? Basis(Skill_Type.Violence) : 0;
        var critRates = Hero.buffRateListDic["Crit"];
        critRates.Add(extraCritRate);
        // Building the hit works the crit rate out anew.
        explosion.FinalDamageInfo = Hero.GetDamage(calculateAtkCount: true, isSkill: DamageBonusType.Skill)
            .ChangeDamageByScale(Basis(Skill_Type.GreatStrike));
        critRates.Remove(extraCritRate);
        Hero.UpdateCritRate();
        if (Has(Skill_Type.VitalityRecovery)) Hero.ReplyHp(Space.Round(Basis(Skill_Type.VitalityRecovery) * Hero.maxHp), isAttackHp: true);
    }

    [Operation]
    public void ReleaseHammer() {
        if (Has(Skill_Type.Bobby_ELEMENT_POWER)) Skills.PushElenmentHammer();
    }
}
