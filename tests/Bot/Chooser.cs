using static Lanternwood.Game.Skill_Type;

namespace Lanternwood.Bot;

/// <summary>Answers the panels of a run with the pointer. Unless it is careful it takes any card, but a heal when it is badly hurt and only then.</summary>
public sealed class Chooser {
    private const float BadlyHurt = 0.45f, HighestValue = 30, ProvenBonus = 8;
    private static readonly Skill_Type[] provenSkills = [
        HP_UP, ATTACK_POWER_UP, CRIT, ATTACK_SPEED_UP, SKILLFUL_JUMP, SWORD_STRONG, SHOOT_STRONG, ExplosionFire, ExplosionIce, ExplosionThunder,
        CRIT_STRONG, MOVE_MARK, Hammer, Hornet, Mud, Magnet, DestructiveShape, RageSkillDamageUp, AtkDamageUp,
    ];
    /// <summary>The bot cannot play with these: it hops into shots, or lets near enemies be.</summary>
    private static readonly Skill_Type[] shunnedSkills = [JumpBackwards, RemoteAttack];

    private readonly Rng whims = new(2);

    public Encounters Encounters { get; } = new();
    /// <summary>It prefers the skills that the table values highly and those that have proved themselves, and shuns two.</summary>
    public bool IsCareful { get => Encounters.IsCareful; set => Encounters.IsCareful = value; }
    /// <summary>How often a careful player knows what a card is worth.</summary>
    public float Knowledge { get; set; } = 1;

    /// <summary>Does nothing unless such a panel is on top and ready.</summary>
    public void Answer(Screen screen) {
        if (Screen.Top is GetPropPanel) screen.Tap("GetPropPanel/take");
        else if (Screen.Top is ElsaFirstSkillPanel first) {
            // The cards slide in.
            screen.Wait(first.AnimationSpeed + 0.1f);
            screen.Tap($"ElsaFirstSkillPanel/slot[{whims.Below(0, 4)}]/card");
        }
        else if (Screen.Top is ChooseSkillPanel { chooseSKillItemsList: [{ btnSkill.Interactable: true }, ..] cards }) screen.Tap(cards.MaxBy(Appeal)!.btnSkill);
        else Encounters.Answer(screen);
    }

    private float Appeal(ChooseSKillItem card) {
        if (card.type != CardKind.Skill) return whims.Value();
        var skill = (Skill_Type)card.finalSkill_Prop_Type;
        var hero = GameManager.instance.player;
        if (skill == REPLY_HP) return hero.currentHp < BadlyHurt * hero.maxHp ? 1 : 0;
        if (!IsCareful || !whims.Chance(Knowledge)) return whims.Value();
        if (shunnedSkills.Contains(skill)) return -1;
        return (StaticGroup<SkillTableInfo>.GetStaticInfoById((int)skill)!.value + (provenSkills.Contains(skill) ? ProvenBonus : 0) + whims.Value()) / HighestValue;
    }
}
