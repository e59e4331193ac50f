using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>Elsa shoots volleys. When she has held her fire for a while, her next attack releases one of her element cards.</summary>
public sealed partial class ElsaKit : HeroKit {
    private const float ChargeTime = 2;
    private const float MeleeReach = 8;
    private const float CardsHeight = 15;

    /// <summary>Her cards, each with the buff that it releases.</summary>
    public Dictionary<FSMCardsStatus, AdditionInfo> selectCardsDic = [];
    public FSMCardController? cardController;

    public override float ElementBonus => Has(Skill_Type.MagicField) ? Basis(Skill_Type.MagicField) * selectCardsDic.Count : 0;
    public override float AttackIntervalCut => Has(Skill_Type.Knowledgeable) ? selectCardsDic.Count * Effect(Skill_Type.Knowledgeable) / 1000f : 0;

    public override void Init(CharacterPlayer hero) {
        base.Init(hero);
        hero.powerStorageTime = ChargeTime;
        if (Templates.Load("Prefab/Cards")?.Make(Node) is not { } cards) return;
        cards.LocalPosition += Vector3.UnitY * CardsHeight;
        cards.Active = false;
        cardController = cards.Get<FSMCardController>();
    }

    public override void ShowCharge(Node mark, bool isReady) {
        bool isShown = isReady && selectCardsDic.Count > 0;
        if (isShown == mark.Active) return;
        if (!isShown) {
            mark.Active = false;
            cardController?.Node.Active = false;
        }
        else if (Hero.canBeAtk) {
            mark.Active = true;
            cardController?.Show();
        }
    }

    public override CharacterEnemy? ChooseTarget(EnemyManager enemies) {
        bool isInMeleeReach = Has(Skill_Type.Elsa_MeleeAtk) && enemies.enemyDisList[0] <= MeleeReach;
        return isInMeleeReach || Has(Skill_Type.Elsa_PenetratWall) ? enemies.enemyList[0] : base.ChooseTarget(enemies);
    }

    public override int ChooseClip(int ordinaryClip) {
        Skill_Type? skill = null;
        if (Hero.IsCharged) {
            skill = cardController?.GetCurCard() switch {
                FSMCardsStatus.Fire => Skill_Type.Elsa_FinalSkill_Fire_I,
                FSMCardsStatus.Ice => Skill_Type.Elsa_FinalSkill_Ice_I,
                FSMCardsStatus.Thunder => Skill_Type.Elsa_FinalSkill_Thunder_I,
                FSMCardsStatus.Poison => Skill_Type.Elsa_FinalSkill_Poison_I,
                _ => null,
            };
        }
        else if (Has(Skill_Type.Elsa_MeleeAtk) && Hero.TargetDistance <= MeleeReach) skill = Skill_Type.Elsa_MeleeAtk;
        return skill is null ? ordinaryClip : Hero.ClipOf(skill.Value) ?? ordinaryClip;
    }

    public override void PrepareShot(BulletBase bullet) {
        if (!Has(Skill_Type.Elsa_Light_Arrow)) return;
        bullet.splitInfo = new() { num = 2, splitCount = 1, scale = Basis(Skill_Type.Elsa_Light_Arrow), splitDelay = -1, speed = 20 };
        bullet.splitInfo.canSplit.finalValue = true;
    }
}
