using static Lanternwood.Game.RunBook;

namespace Lanternwood.Game;

/// <summary>Alice sweeps with a blade, and leaps at her target when she stops walking.</summary>
public sealed partial class AliceKit : HeroKit {
    private const float RingScalePerUnit = 0.4f;
    private const int LastFrontSweep = 2;

    /// <summary>The ring that shows her reach.</summary>
    [Authored] public Node? atkRangeGo;

    public override CharacterEnemy ChooseTarget(EnemyManager enemies) => enemies.enemyList[0];

    public override void OnAttackEvent(int index) {
        bool isLong = index <= LastFrontSweep && Has(Skill_Type.ATK_RANGE_UP);
        ParticleManager.PlayParticle($"fx_role_1_atk{index}{(isLong ? "_1" : "")}", Node.Position, Node.Rotation);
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
