using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>Bobby fights with a hammer. His rage meter fills, and when it is full he spends it on a stronger attack.</summary>
public sealed partial class BobbyKit : HeroKit {
    private const float RagePerSecond = 10;
    private const float RagePerHitTaken = 25;
    private const float RagePerSprint = 15;
    private const float SpinCostPerSecond = 66.7f;
    private const float ThornsTime = 20;

    public float curRageValue;
    public float maxRageValue = 100;
    public bool isInRage;
    /// <summary>Factor on all rage gained.</summary>
    public float addRageMult = 1;
    /// <summary>Factor on all rage spent.</summary>
    public float rageSkillExpendMult = 1;
    /// <summary>A further factor on the rage that the spin costs.</summary>
    public float rotateAttackExpendMult = 1;
    /// <summary>Seconds between two hits of the spin.</summary>
    public float rotateAttackDamageUnit = 0.3f;
    public float sprintSpeed = 50;
    public bool isRotate, isSprint;

    private enum Clip { None = -1, Blow = 1, RageBlow = 2, Spin = 4, Sprint = 5, GreatStrike = 6 }

    public override bool AttacksWhileWalking => isRotate;
    public override float AttackBonus => Has(Skill_Type.Warlike) ? curRageValue / maxRageValue * Basis(Skill_Type.Warlike) : 0;
    public override float SpeedBonus => Has(Skill_Type.Examine) && curRageValue < maxRageValue ? Effect(Skill_Type.Examine) : 0;

    public override void Init(CharacterPlayer hero) {
        base.Init(hero);
        hero.hpController?.OpenRage();
        hero.hpController?.UpdateRageValue(0);
    }

    public override void Tick() {
        if (!isInRage) AddRageValue(RagePerSecond * Time.Delta * addRageMult);
        else if (isRotate) {
            AddRageValue(-SpinCostPerSecond * Time.Delta * rotateAttackExpendMult * rageSkillExpendMult);
            if (curRageValue <= 0) Hero.AtkEnd();
        }
        else if (curRageValue < maxRageValue) AddRageValue(-RagePerSecond * Time.Delta);
    }

    public override CharacterEnemy ChooseTarget(EnemyManager enemies) =>
        NearestInSight(enemies, BarrierMask | WaterMask, alwaysSeen: Hero.atkDis.finalValue);

    public override void StartAttack() {
        int clip = Hero.GetAttack();
        if (clip <= 0) return;
        Hero.canBeAtk = false;
        Hero.DoPlayAttack(clip);
        Hero.FaceTarget();
    }

    public override int ChooseClip(int ordinaryClip) => (int)ChooseClip();

    private Clip ChooseClip() {
        bool isInReach = Hero.TargetDistance <= Hero.atkDis.finalValue;
        if (!Hero.HasJustStopped) return isInReach ? Clip.Blow : Clip.None;
        if (!isInReach) return Clip.Sprint;
        if (!isInRage) return Clip.Blow;
        if (Has(Skill_Type.RotateAttack)) return Clip.Spin;
        return Has(Skill_Type.GreatStrike) ? Clip.GreatStrike : Clip.RageBlow;
    }

    public override void OnAttackEnd() {
        if (isRotate) {
            isRotate = false;
            Interrupt(SpinTween);
        }
        if (isSprint) {
            isSprint = false;
            Interrupt(SprintTween);
            AddRageValue(RagePerSprint * addRageMult);
        }
    }

    private void Interrupt(string tween) {
        if (Hero.tDic.Remove(tween, out var running)) running.Kill();
        Hero.anim?.SetBool("IsAttacking", false);
        Hero.anim?.Play("Idle", 0, 0);
    }

    public override void OnHurt() => AddRageValue(RagePerHitTaken * addRageMult);

    public override void AddHitEffects(ref DamageInfo hit) {
        string sound = hit.isSkill == DamageBonusType.Skill ? "Sound/thor_hit_2" : "Sound/thor_hit_1";
        hit.onDamage += () => MusicManager.PlaySoundA(sound);
        hit.onDamageParticle = NpcEffectType.BobbyHit;
    }

    /// <summary>The meter only fills until it is full, then only empties until nothing is left.</summary>
    public void AddRageValue(float value) {
        if (isInRage ? value > 0 : value < 0) return;
        curRageValue = Math.Clamp(curRageValue + value, 0, maxRageValue);
        isInRage = isInRage ? curRageValue > 0 : curRageValue >= maxRageValue;
        Hero.hpController?.SetInRange(isInRage);
        Hero.hpController?.UpdateRageValue(curRageValue / maxRageValue);
    }

    public void UseRage(float mult) => AddRageValue(-maxRageValue * rageSkillExpendMult * mult);

    public void SkillAddShield() {
        if (!Has(Skill_Type.Protect)) return;
        float share = Basis(Skill_Type.Protect);
        Action? burst = Has(Skill_Type.DisciplinePower) ? () => BurstShield(Basis(Skill_Type.DisciplinePower) * share) : null;
        Hero.AdditionTrigger(new(AdditionType.BobbyShield, share) { objectArgs = burst });
        if (Has(Skill_Type.PiousPower)) Hero.ReplyHp(Space.Round(Basis(Skill_Type.PiousPower) * Hero.maxHp), isAttackHp: true);
        if (Has(Skill_Type.ThornsPower)) Hero.AdditionTrigger(new(AdditionType.ThornsUp, Basis(Skill_Type.ThornsPower), ThornsTime));
    }

    private void BurstShield(float scale) {
        foreach (var enemy in ShieldPush()) enemy.TakeDamage(Hero.GetDamage(damage: Space.Round(scale * Hero.maxHp)));
    }
}
