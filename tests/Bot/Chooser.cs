namespace Lanternwood.Bot;

/// <summary>Answers the panels of a run with the pointer. It takes any card, but a heal when it is badly hurt and only then.</summary>
public sealed class Chooser {
    private const float BadlyHurt = 0.45f;

    private readonly Rng whims = new(2);

    public Encounters Encounters { get; } = new();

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
        if (card is not { type: CardKind.Skill, finalSkill_Prop_Type: (int)Skill_Type.REPLY_HP }) return whims.Value();
        var hero = GameManager.instance.player;
        return hero.currentHp < BadlyHurt * hero.maxHp ? 1 : 0;
    }
}
