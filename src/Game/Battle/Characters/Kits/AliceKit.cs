using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>Alice sweeps with a blade, and leaps at her target when she stops walking.</summary>
public sealed partial class AliceKit : HeroKit {
    private const float RingScalePerUnit = 0.4f;
    private const int LastFrontSweep = 2;
    /// <summary>Takes the place of her attack distance in the strike of a leap.</summary>
    private const float JumpStrikeReach = 7;

    /// <summary>The ring that shows her reach.</summary>
    [Authored] public Node? atkRangeGo;

    public override CharacterEnemy ChooseTarget(EnemyManager enemies) => enemies.enemyList[0];

    public override void OnAttackEvent(int index) {
        bool isLong = index <= LastFrontSweep && Has(Skill_Type.ATK_RANGE_UP);
        ParticleManager.PlayParticle($"fx_role_1_atk{index}{(isLong ? "_1" : "")}", Node.Position, Node.Rotation);
    }

    public override void Tick() => DrawAliceJumpLine();

    /// <summary>scale_halfAngle_rangeFactor_crit[_jump], the last two 0 or 1: a sweep of the blade, or the strike of a leap.</summary>
    [Operation]
    public void RangeAttack(string? args) {
        if (Hero.isWalk) return;
        MusicManager.PlaySoundA("Sound/sound_alice_attack");
        var text = new PatternText(string.IsNullOrEmpty(args) ? "1_30_1_0" : args);
        bool isJump = text.Has(4) && text.Int(4) == 1;
        float reach = text.Number(2) * (isJump ? JumpStrikeReach : Hero.atkDis.finalValue) + 1;
        var enemies = Hero.EnemiesInFan(halfAngle: text.Number(1), reach);
        if (enemies.Count > 0) MusicManager.PlaySoundA("Sound/sound_alice_hit");

        var hit = Hero.GetDamage(calculateAtkCount: true).ChangeDamageByScale(text.Number(0));
        hit.damage += isJump ? Skills.skillFulJumpDamage : Skills.swordStrongDamage;
        // A sweep's crit was rolled when its clip was chosen.
        if (!isJump) hit.critMult = text.Int(3) == 1 ? Hero.critMult : 1;
        else if (Has(Skill_Type.JUMP_ATK_VERTIGO)) hit.additionBuff = new(AdditionType.Vertigo, 0, Basis(Skill_Type.JUMP_ATK_VERTIGO));
        foreach (var enemy in enemies) {
            Strike(enemy, hit, isJumpAtk: isJump && hit.critMult <= 1);
            ParticleManager.PlayParticle_EnemySelf(HitType.Blade, enemy.Node);
        }
    }

    /// <summary>Swaps her clips: sweeps all around her, or in front.</summary>
    public void ChangeAtkType(bool is360) {
        Hero.attackClips = is360 ? [4] : [0, 1];
        Hero.specialAttackClip = is360 ? 5 : 2;
    }

    public void AtkRangeUp(int change) {
        Hero.atkDis.baseValue += change;
        Hero.atkDis.Reset();
        if (atkRangeGo.Alive()) atkRangeGo.LocalScale += new Vector3(change * RingScalePerUnit);
    }
}
