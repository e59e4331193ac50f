/*
 * Puts a run into the states where skill cards, prop cards or a newly gained prop are on screen.
 * Each Sample attribute gives the stage and a wait, while the body does the set-up through the
 * game's singleton managers and then deals or grants. No sample here calls another, so each has to
 * prepare the state it relies on, such as the endless mode or the props already held.
 */
namespace Lanternwood.Bot;

internal static class CombatSamples {
    [Sample(UIPanelType.CHOOSESKILL_PANEL, In = Stage.Run, Wait = 1.7f)]
    private static void SkillDeal() => ChooseSkillPanel.Deal(CardKind.Skill);

    [Sample(UIPanelType.CHOOSESKILL_PANEL, In = Stage.Run, Wait = 1)]
    private static void EndlessSkillDeal() {
        LevelManager.instance.curSchemaType = SchemaType.EndlessSchema;
        PropManager.instance.AddProp(Prop_Item.阿拉灯神灯, isSave: false, isAdd: true);
        var skills = SkillManager.instance;
        foreach (var skill in skills.RandomSkill(13, PlayerRole.ALIBABA, isAllDifferentSKill: true)) skills.AddSkill(skill, isAdd: true, isSave: false);
        ChooseSkillPanel.Deal(CardKind.Skill);
    }

    [Sample(UIPanelType.CHOOSESKILL_PANEL, In = Stage.Run, Wait = 1)]
    private static void PropDeal(Screen screen) {
        LevelManager.instance.curSchemaType = SchemaType.EndlessSchema;
        foreach (var prop in (Prop_Item[])[Prop_Item.魔镜, Prop_Item.金斧头, Prop_Item.毒苹果]) PropManager.instance.AddProp(prop, isSave: false, isAdd: true);
        // Until a card comes twice, so that the re-roll is shown.
        screen.Until(static () => ChooseSkillPanel.Deal(CardKind.Prop, replaceTop: true, propNum: 1)!.isAgainTakeSkill);
    }

    [Sample(UIPanelType.CHOOSESKILL_PANEL, In = Stage.Run, Wait = 1.7f)]
    private static void WordyDeal() {
        var cards = ChooseSkillPanel.Deal(CardKind.Skill, DealReason.RunStart)!.chooseSKillItemsList;
        Skill_Type[] wordiest = [Skill_Type.ENERGY_SHOOT, Skill_Type.ALICE_ELEMENT_POWER, Skill_Type.Stingy];
        // The index runs over the dealt cards, so the deal may hold at most as many cards as
        // wordiest has entries, which is three; a fourth would index past its end.
        for (int i = 0; i < cards.Count; i++) cards[i].SetShowInfo((int)wordiest[i], CardKind.Skill);
    }

    [Sample(In = Stage.Run, Wait = 1)]
    private static void SkillBanner() => SkillManager.instance.AddSkill(Skill_Type.ENERGY_SHOOT, isAdd: true, isSave: true);

    [Sample(UIPanelType.GETPROP_PANEL, In = Stage.Run, Wait = 0.6f)]
    private static void PropPage() => GetPropPanel.Grant([Prop_Item.替身玩偶]);
}
