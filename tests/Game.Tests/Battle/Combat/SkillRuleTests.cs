using static Lanternwood.Game.Prop_Item;
using static Lanternwood.Game.Skill_Type;

namespace Lanternwood.Game.Tests;

public sealed class SkillRuleTests : SkillWorld {
    [Fact]
    public void An_offer_mixes_jobs_and_repeats_cards_only_when_it_may() {
        Begin();
        var offers = Enumerable.Range(0, 500).Select(static _ => Skills.RandomSkill(3, PlayerRole.ALIBABA, isAllDifferentSKill: false)).ToList();
        Assert.All(offers, static offer => Assert.Equal([0, 2], offer.Take(2).Select(static skill => SkillTableInfo.Of(skill)!.job).Order()));
        Assert.Contains(offers, static offer => offer.Distinct().Count() < 3);
        // Asking for more than there are ends too.
        var all = Skills.RandomSkill(200, PlayerRole.ALIBABA, isAllDifferentSKill: true);
        Assert.Equal(offers.SelectMany(static offer => offer).Distinct().Order(), all.Order());
        Assert.Equal(5, Skills.RandomSkill(6, PlayerRole.ALIBABA, isAllDifferentSKill: true, SkillTableInfo.HiddenJob).Count);

        Take(FIRE_ARROW);
        Assert.Equal((200, 100), (Skills.GetSkillWeight(ICE_ARROW), Skills.GetSkillWeight(HP_UP)));
    }

    [Theory]
    [InlineData(PlayerRole.ALIBABA, FIRE_ARROW, null, FIRE_ARROW, true, false)]
    [InlineData(PlayerRole.ALIBABA, CATAPULT_ENEMY, null, PENETRAT, true, false)]
    [InlineData(PlayerRole.ALIBABA, HP_UP, null, HP_UP, true, true)]
    [InlineData(PlayerRole.ALIBABA, HP_UP, null, REPLY_HP, true, true)]
    [InlineData(PlayerRole.ALIBABA, HP_UP, null, FIRE_SWORD, false, false)]
    [InlineData(PlayerRole.ALIBABA, HP_UP, null, ENDLESS_HPUP, false, false)]
    [InlineData(PlayerRole.ALIBABA, ICE_ARROW, null, ALIBABA_ELEMENT_POWER, false, true)]
    [InlineData(PlayerRole.ALICE, HP_UP, 爱丽丝专属, JUMP_ATK_INVINCIBLE, true, false)]
    [InlineData(PlayerRole.Elsa, HP_UP, 艾莎专属, Elsa_FinalSkill_Ice_I, true, false)]
    [InlineData(PlayerRole.Elsa, HP_UP, 艾莎专属, Elsa_FinalSkill_Ice_II, false, true)]
    [InlineData(PlayerRole.Elsa, Elsa_FinalSkill_Ice_IV, null, Elsa_FinalSkill_Ice_V, false, false)]
    [InlineData(PlayerRole.Elsa, Elsa_FinalSkill_Ice_IV, 艾莎专属, Elsa_FinalSkill_Ice_V, false, true)]
    public void What_a_run_owns_decides_what_it_is_offered(PlayerRole role, Skill_Type owned, Prop_Item? held, Skill_Type asked, bool before, bool after) {
        Begin(role);
        Skills.OpenSkill(asked);
        Assert.Equal(before, Skills.SkillPool([asked], role, isEvent: false).Count == 1);
        Take(owned);
        if (held is { } prop) Take(prop);
        Assert.Equal(after, Skills.SkillPool([asked], role, isEvent: false).Count == 1);
    }

    [Fact]
    public void Locked_and_event_skills_stay_out_and_the_first_offer_is_fixed_once() {
        Begin(PlayerRole.LittleRedRidingHood);
        const PlayerRole Red = PlayerRole.LittleRedRidingHood;
        Assert.Empty(Skills.SkillPool([Hornet, ADDITIONAL_LIFE], Red, isEvent: false));
        Assert.Equal([ADDITIONAL_LIFE], Skills.SkillPool([Hornet, ADDITIONAL_LIFE], Red, isEvent: true));
        Assert.All(Skills.RandomSkill(4, Red, isAllDifferentSKill: true, SkillTableInfo.HiddenJob), static skill => Assert.True(skill >= TempATK_Normal));
        Assert.Equal([SplitBullet, ExplosionThunder, Magnet], Skills.RandomSkill(3, Red, isAllDifferentSKill: false));
        Assert.NotEqual([JUMP_ATK_SWORDKEE, FIRE_SWORD, ATK_360], Skills.RandomSkill(3, PlayerRole.ALICE, isAllDifferentSKill: false));
    }

    [Theory]
    [InlineData(1, 12)]
    [InlineData(2, 10)]
    public void Invincibility_comes_for_two_seconds_at_its_interval(int levels, float interval) {
        Begin();
        for (int i = 0; i < levels; i++) Take(INVINCIBLE);
        foreach (var (wait, isOn) in (ReadOnlySpan<(float, bool)>)[(1.8f, true), (0.4f, false), (interval - 2.4f, false), (0.4f, true)]) {
            screen.Wait(wait);
            Assert.Equal(isOn, Hero.ContainsBuff(AdditionType.Invincible));
        }
    }

    [Fact]
    public void Figures_with_rules_of_their_own() {
        Begin(PlayerRole.Elsa);
        for (int i = 0; i < 5; i++) Take(CRIT);
        Assert.Equal(0.5f, Skills.critRate);
        Lose(CRIT);
        Assert.Equal(0.48f, Skills.critRate, 0.001f);

        Take(SUCK_BLOOD);
        Assert.Equal(0.006f, Hero.suckBlood, 0.0001f);
        Hero.SetHp(Hero.maxHp * 45 / 100);
        Skills.UpdateSuckBloodRate();
        Assert.Equal(0.036f, Hero.suckBlood, 0.0001f);

        foreach (var level in (Skill_Type[])[Elsa_FinalSkill_Fire_I, Elsa_FinalSkill_Fire_II, Elsa_FinalSkill_Fire_III]) Take(level);
        Assert.Equal(Elsa_FinalSkill_Fire_III, Assert.Single(Skills.showSkill_List, static skill => CardSkill.Of(skill) is not null));

        Level.curSchemaType = SchemaType.EndlessSchema;
        Level.endlessJumpLevel = 25;
        int perTier = SkillTableInfo.Of(TempATK_Endless_Jump)!.effect;
        Assert.InRange((int)Skills.GetTempSkillRangeValue(TempATK_Endless_Jump)!, perTier * 9 / 10, perTier * 11 / 10);
        Assert.Null(Skills.GetTempSkillRangeValue(TempATK_Normal));
    }

    [Theory]
    [InlineData(DEATH_BOMB, 2)]
    [InlineData(DEATH_ICE, 3)]
    [InlineData(DEATH_LIGHT, 9)]
    public void A_death_skill_reaches_the_neighbour_every_time(Skill_Type skill, float distance) {
        Begin();
        Hero.FSM.Enabled = false;
        Take(skill);
        var neighbour = Target(0, 10 + distance);
        for (int death = 0; death < 2; death++) {
            var victim = Target(0, 10);
            int health = neighbour.currentHp;
            victim.Dead();
            screen.Wait(1.5f);
            Assert.True(neighbour.currentHp < health);
        }
    }

    [Fact]
    public void Bobby_drains_those_in_reach_and_heals_when_the_mote_arrives() {
        Begin(PlayerRole.Bobby);
        Hero.FSM.Enabled = false;
        var (near, far) = (Target(0, 4), Target(0, 20));
        Hero.SetHp(100);
        Take(Absorb);
        screen.Wait(0.9f);
        Assert.Equal((true, far.maxHp, 100), (near.currentHp < near.maxHp, far.currentHp, Hero.currentHp));
        screen.Wait(0.3f);
        Assert.True(Hero.currentHp > 100);
    }

    [Fact]
    public void Little_Red_stays_in_the_room_when_she_dies_in_a_hop() {
        Begin(PlayerRole.LittleRedRidingHood);
        Take(JumpBackwards);
        Hero.Node.Position = new(10, 0, 0);
        Target(5, 5);
        screen.Until(static () => !Hero.canChangeStatus);
        Hero.Dead();
        screen.Wait(0.8f);
        Assert.InRange(Hero.Node.Position.X, 10, 11);
    }

    [Fact]
    public void Curses_are_refused_and_cost_a_skill_only_when_they_come() {
        Begin();
        Take(TempDEF_Normal, 25);
        Take(TempDEF_Normal, 30);
        Continue();
        Assert.Equal(55, Skills.def);
        Lose(TempDEF_Normal);
        for (int i = 0; i < 3; i++) Take(HP_UP);
        Take(蓝天仙子的祝福);
        Take(蓝天仙子的祝福);
        foreach (var curse in (Prop_Item[])[倒霉蛋, 毒苹果, 霉运星]) Take(curse);
        Take(蓝天仙子的祝福);
        for (int time = 0; time < 2; time++) {
            Assert.Equal([(蓝天仙子的祝福, 1), (霉运星, 1)], Props.propList.Select(static held => (held.Key, held.Value)));
            Assert.Equal([HP_UP, HP_UP], Skills.skill_TypesList);
            Continue();
        }
    }

    [Theory]
    [InlineData(0.3f, 诅咒手套, 蓝天仙子的祝福, 毒苹果, 勇气)]
    [InlineData(0.2f, 倒霉蛋, 诅咒手套, 勇气, 倒霉蛋)]
    public void A_continued_run_keeps_what_the_glove_made_of_refused_and_repeated_curses(float bonus, params Prop_Item[] props) {
        Begin();
        foreach (var prop in props) Take(prop);
        Assert.Equal(Hero.roleDataInfo.crit + bonus, Hero.critRate.finalValue, 1e-5f);
        Continue();
        Assert.Equal(Hero.roleDataInfo.crit + bonus, Hero.critRate.finalValue, 1e-5f);
    }

    [Fact]
    public void Any_level_can_be_lost() {
        Begin(PlayerRole.Elsa);
        Take(TempREPLY_HP_Normal, 1);
        Take(Elsa_FinalSkill_Fire_I);
        Take(Elsa_FinalSkill_Fire_II);
        Lose(Elsa_FinalSkill_Fire_I);
        Assert.Equal([Elsa_FinalSkill_Fire_II], Skills.showSkill_List);
        Assert.Null(Skills.RandomRemoveSkill(3));
        Assert.Equal([Elsa_FinalSkill_Fire_II, TempREPLY_HP_Normal], Skills.RandomRemoveSkill(2)!.Order());
        Assert.Empty(Skills.skill_TypesList);
    }

    [Fact]
    public void Continuing_a_run_does_not_bring_back_a_spent_rescue() {
        Begin();
        Take(HP_UP);
        Take(新鲜的苹果);
        Hero.UpdateAgainstDeath(false);
        Continue();
        Assert.Equal((false, 0), (Hero.againstDeath, BattleDataManager.instance.AgainstDeath.Value));
    }

    [Fact]
    public void Orbs_grow_with_the_attack_and_stay_as_strong_in_a_continued_run() {
        Begin();
        Take(ICE_BALL);
        Take(金斧头);
        int damage = Touch();
        Assert.Equal(Space.Round(SkillsAndProps.Basis(ICE_BALL) * Hero.damageValueInfo.finalValue), damage);
        Continue();
        Assert.Equal(damage, Touch());

        int Touch() {
            Hero.FSM.Enabled = false;
            Hero.Node.Position = default;
            var enemy = Target(0, 3);
            screen.Until(() => enemy.currentHp < enemy.maxHp);
            return Node.AllInScene<BallSwordSkillBase>().Max(static orb => orb.damage);
        }
    }

    [Fact]
    public void Buffs_wear_off_by_rooms_and_take_back_just_what_they_gave() {
        Begin();
        Level.Level = 45;
        Take(强壮);
        Take(穿墙小);
        Level.Level = 65;
        Take(祝福);
        Take(水上漂小);
        Take(THROUGH_WALL);
        Assert.DoesNotContain(穿墙小, Props.EndLessPropPool());
        Continue();
        Assert.Equal((2 * SkillsAndProps.Effect(强壮), 3 * SkillsAndProps.Effect(祝福)), (Props.damage, Props.maxHp));
        for (int room = 1; room < PropInfo.Of(强壮)!.round; room++) Props.ConsumeBuffProp();
        Assert.Equal(4, Props.propList.Count);
        Props.ConsumeBuffProp();
        Assert.Equal((0, 0, 0), (Props.propList.Count, Props.damage, Props.maxHp));
        // He may stand in a pond, and still gets to the gate.
        Assert.False(Layers.Meet(BattleLayers.Player, BattleLayers.Water));
        Level.SwitchLevel(isFirst: false);
        Assert.Equal((true, false), (Layers.Meet(BattleLayers.Player, BattleLayers.Water), Layers.Meet(BattleLayers.Player, BattleLayers.Brrier)));
    }

    [Fact]
    public void Unknown_ids_in_a_saved_run_are_named_and_left_out() {
        Begin();
        Take(HP_UP);
        Skills.skill_TypesList.Insert(0, (Skill_Type)777);
        Props.propList[(Prop_Item)888] = 1;
        Take(勇气);
        ExpectErrors("no row 777", "no row 888");
        Continue();
        Assert.Equal((HP_UP, 勇气), (Assert.Single(Skills.skill_TypesList), Assert.Single(Props.propList).Key));
    }

    [Fact]
    public void A_wrong_row_is_named_and_never_offered() {
        Begin();
        ExpectErrors("row 1: level and isOpen", "much");
        var rows = StaticGroup<SkillTableInfo>.Infos;
        DataCoder.ReloadDictFromJsonDataGroup(rows, System.Text.Json.Nodes.JsonNode.Parse("""
            {"1": {"id": 1, "type": 1, "level": "3", "isOpen": "1|1|1|1"},
             "2": {"id": 2, "type": 2, "basis": "much", "level": "3|3|3|3", "isOpen": "1|1|1|1"},
             "3": {"id": 3, "type": 3, "level": "3|3|3|3", "isOpen": "1|1|1|1"}}
            """)!, static progress => ((SkillTableInfo)progress.ObjectInstance!).OnFieldLoadProgress(progress));
        Assert.Equal([CRIT, CRIT, CRIT], Skills.RandomSkill(3, PlayerRole.ALIBABA, isAllDifferentSKill: false));
    }
}
