namespace Lanternwood.Game;

/// <summary>The demon's contract: a skill or a prop for a fifth of the hero's base health.</summary>
public sealed class DemonPanel : EventPanel {
    private const float PriceShare = 0.2f;

    [Authored] public Text textHp = null!, textSkillName = null!, textDes = null!;
    [Authored] public Image imgSkill = null!;

    public EventReward offer;

    private static int Price => Space.Round(PriceShare * Hero.baseMaxHp);

    public override void OnEnter() {
        base.OnEnter();
        GetSkillOrProp();
        GetShowText();
    }

    public void GetSkillOrProp() {
        var hero = Hero.playerRole;
        bool isFirst = FirstTime.FirstDemonEvent.Use();
        if (isFirst && !SkillManager.instance.IsHaveSkill(Skill_Type.ADDITIONAL_LIFE)) offer = EventReward.Of(Skill_Type.ADDITIONAL_LIFE);
        else if (isFirst || Row.EventDamonProp(hero) == EventRewardKind.Skill) offer = EventReward.Of(Row.RandomSkill(hero, 1)[0]);
        else offer = Row.RandomPorp(hero, Prop_Type.GAIN, 1) is [var prop] ? EventReward.Of(prop) : EventReward.Fallback;
        imgSkill.Picture = offer.Card.Icon(offer.Id);
        textSkillName.Value = offer.Card.Name(offer.Id);
        textDes.Value = offer.Card.Description(offer.Id);
    }

    public void GetShowText() {
        ShowTexts("UI_恶魔契约_标题", "UI_恶魔契约_描述", "UI_恶魔契约_选择描述");
        textHp.Value = $"- {Price}";
    }

    [Operation]
    public void OnAcceptDemonClick() {
        ClickSound();
        EventManager.PayMaxHp(Price);
        Resolve();
        offer.GrantAndClose();
    }

    [Operation] public void OnReturnClick() => Close();
    [Operation] public void OnDesClick() => offer.Describe();
}
