using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class DealTests : SkillWorld {
    private void Pick(int card = 0) {
        var button = screen.Until<ChooseSkillPanel>().chooseSKillItemsList[card].btnSkill;
        screen.Until(() => button.Interactable);
        screen.Tap(button);
    }

    [Fact]
    public void Two_levels_are_two_deals_while_the_game_stands_still() {
        Begin();
        Hero.PlayerEpUp(CharacterPlayer.EpToLeave(1) + CharacterPlayer.EpToLeave(2), addCoin: 1);
        var panel = screen.Until<ChooseSkillPanel>();
        float time = Time.Now;
        screen.Wait(1.2f);
        Assert.False(screen.CanTap("slot[0]/card"));
        screen.Tap("slot[1]/about");
        Assert.Equal(CardKind.Skill.Name(panel.skill_Prop_List[1]), screen.Until<SkillPropDesPanel>().textName.Value);
        screen.TapAt(new(30, 30));
        var first = (Skill_Type)panel.skill_Prop_List[1];
        Pick(1);
        Assert.Equal(("Level 3!", time), (panel.text1.Value, Time.Now));
        Assert.Equal([first], Skills.skill_TypesList);
        Pick();
        Assert.Equal((null, 3, 3, 1f), (Screen.Top, Hero.lastLevel, BattleDataManager.instance.LastLevel.Value, Time.Scale));
    }

    [Fact]
    public void A_deal_that_repeats_a_card_may_be_rolled_again_once() {
        Open("PropDeal");
        var panel = screen.Until<ChooseSkillPanel>();
        AdManager.instance.用来检查广告是否加载的广告组 = null;
        var profile = UserDataManager.instance;
        profile.AddDiamond(9 - (int)profile.DiamondValue);
        screen.Tap("ChooseSkillPanel/reroll");
        Assert.True(panel.isAgainTakeSkill);
        profile.AddDiamond(1);
        screen.Tap("ChooseSkillPanel/reroll");
        Assert.Equal(0, profile.DiamondValue);
        screen.Wait(1);
        Assert.Equal((3, 1, false), (panel.skill_Prop_List.Distinct().Count(), panel.propNum, screen.IsShown("reroll")));
    }

    [Fact]
    public void A_jump_ahead_deals_its_props_and_then_pays_its_experience() {
        Begin(mode: SchemaType.EndlessSchema);
        Level.endlessJumpLevel = 45;
        ChooseSkillPanel.Deal(CardKind.Prop, propNum: 2);
        screen.Wait(0.4f);
        Assert.False(screen.CanTap("slot[2]/card"));
        Pick();
        Assert.Equal(0, Hero.Ep);
        screen.Wait(0.2f);
        screen.Tap("owned/icons/icon");
        screen.Until<SkillPropDesPanel>();
        screen.TapAt(new(30, 30));
        Pick();
        Assert.Equal((null, 45f * ChapterManager.Row(Level.chapter)!.exp), (Screen.Top, Hero.Ep));
    }

    [Fact]
    public void Props_are_granted_page_by_page_and_a_lucky_star_ends_in_a_deal() {
        Begin();
        GetPropPanel.Grant([Prop_Item.幸运星, Prop_Item.勇气]);
        Assert.Equal([Prop_Item.幸运星], Props.propList.Keys);
        screen.Tap("GetPropPanel/take");
        Assert.True(Props.IsHaveProp(Prop_Item.勇气));
        screen.Tap("GetPropPanel/take");
        Assert.Equal("Lucky star!", screen.Until<ChooseSkillPanel>().text1.Value);
        Pick();
        Assert.Equal((null, 1, 0), (Screen.Top, Hero.lastLevel, Props.propList[Prop_Item.幸运星]));
    }

    [Theory]
    [InlineData("en-GB")]
    [InlineData("zh-CN")]
    public void Every_name_and_description_fits_its_card_and_the_banner(string locale) {
        Device.Locale = locale;
        Open("SkillDeal");
        screen.Wait(1.7f);
        var card = screen.Until<ChooseSkillPanel>().chooseSKillItemsList[0];
        var hud = MainGamePanel.instance!;
        hud.chooseSkill.Active = true;
        var skills = StaticGroup<SkillTableInfo>.Infos.Keys.Select(static id => (CardKind.Skill, id));
        var faults = new List<string>();
        foreach (var (kind, id) in skills.Concat(StaticGroup<PropInfo>.Infos.Keys.Select(static id => (CardKind.Prop, id)))) {
            card.SetShowInfo(id, kind);
            hud.chooseSkillText.Value = kind.Name(id);
            hud.chooseSkillDesText.Value = kind.Description(id);
            screen.Frames(1);
            faults.AddRange(Inspection.Faults(card.Node, []));
            if (kind == CardKind.Skill) faults.AddRange(Inspection.Faults(hud.chooseSkill, []));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_deal_without_cards_closes_by_itself() {
        Begin();
        StaticGroup<PropInfo>.Infos.Clear();
        ExpectErrors("no Prop left");
        ChooseSkillPanel.Deal(CardKind.Prop, propNum: 1);
        screen.Until(static () => Screen.Top is null);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.153f)]
    public void The_reel_stops_on_its_result_at_any_frame_rate(float frame) {
        Enter(Stage.Menu);
        var reel = Template.FromText("""
            <SkillChooseRollMove w="204" h="204" sprites="above|result|top">
              <Image name="above" y="204" w="160" h="160"/><Image name="result" w="160" h="160"/><Image name="top" y="408" w="160" h="160"/>
            </SkillChooseRollMove>
            """).Make(Node.Named("Canvas")).Get<SkillChooseRollMove>()!;
        reel.MoveItem(1.2f, Skill_Type.CRIT);
        for (float time = 0; time < 2.5f; time += frame) Loop.Frame(frame);
        Assert.Equal(CardKind.Skill.Icon((int)Skill_Type.CRIT), reel.sprites[1].Picture);
        Assert.Equal([204, 0, 408], reel.sprites.Select(static icon => MathF.Round(icon.Node.Rect!.AnchoredPosition.Y)));
    }
}
