using System.Text.RegularExpressions;

namespace Lanternwood.Game.Tests;

/// <summary>Every skill and prop, with every hero who can get it.</summary>
public sealed class EverySkillTests : SkillWorld {
    // The figures that rise (+) and fall (-) with a first level. No others may change.
    private const string SkillChanges = """
        1 101 508 20003 10002 15002: +health | 2 102 509 2015 20001 10001 15001: +attack | 3 513: +crit | 4 512: +healing | 5: +experience
        6 510: -interval | 8: +buffs | 9 514: +headShot | 12: +beams | 14 15 16 17 1011 5010 5001 5002 5003 5004: +orbits
        1006 1007 1008 1009: +orbits +swords | 18: +coins | 20: +diamonds | 21: +collisionGuard | 22: +bulletGuard
        23 20004 10003 15003: +defence | 501: +lives | 502: -walls | 503: -water | 511 1010: +tenacity | 1005: +waves | 1012: +reach +attack
        1013: +focus | 1015: +thorns | 1016: +lifeSteal | 1017 20002: +dodge | 1018: +clip +attack +interval | 1020: +leap | 1021: +sweep
        2001: +bounces | 2002: +chains | 2003 4006: +pierce | 2004 4007: +volleys -attack | 2005: +front -attack | 2006: +back +attack
        2007: +slope | 2008: +side +attack | 2009 2010 2011 2012 4001 4002 4003 4004: +elements | 2014 3013 3032: +charge
        2017: +interval +leastInterval | 2018 3014: +speed | 2020: -interval -attack | 3001: +clip -attack | 3002: +reach +attack
        3003 3004 3005 3006: +patchDamage +patchTime | 3007: +targets -attack | 3008: +split | 3009: +melee +onVolley | 3010: +critDamage
        3011: +wideBlast -attack | 3017: +onVolley | 3018 3020 3022 3024: +patchTime | 3019 3021 3023 3025: +patchDamage | 3027: +onHurt
        3028 3029 3030 3031: +tricks | 4005: +bulletLayer +attack | 4009: +melee
        4010 4011 4012 4013 4014 4015 4016 4017 4018 4019 4020 4021 4022 4023 4024 4025 4026 4027 4028 4029: +cardLevels
        4030: -charge +attack | 4031: -attack | 4034: +attack -tenacity | 4035: +health +tenacity -attack | 4036: +speed -health
        5006: +buffs | 5007: +rageGain | 5009: -rageCost | 5012: +defence +attack | 5013: +skillDamage | 5014: +blowDamage
        5023: -spinCost | 5024: -spinInterval
        """;

    private const string PropChanges = """
        101 107 108 109 502 503: +attack | 102: +cards | 105 117 2009: +health | 106: +crit | 110 111 112 113: +elementDamage
        114: +healing | 119: +tenacity | 121: +thorns | 122: +dodge | 501: -tenacity +dodge | 504: +miss | 505: -health +speed
        506: -health +elementDamage | 507 508: -attack | 509: -crit | 511: -healing | 512: +interval +critDamage | 1001: +kill
        1004: -charge | 1005: -rageCost -walls -water | 2001: -walls | 2002: -water | 2008: +attack
        """;

    public static TheoryData<PlayerRole> Heroes => [.. Enum.GetValues<PlayerRole>().Where(static role => (int)role is >= 1 and <= 5)];

    [Theory]
    [MemberData(nameof(Heroes))]
    public void A_skill_changes_what_it_should_and_losing_it_undoes_that(PlayerRole role) {
        Begin(role);
        var enemy = Target(0, 4.5f);
        var faults = new List<string>();
        foreach (var row in SkillsOf(role)) {
            Level.curSchemaType = row.IsOpenIn(SchemaType.NormalSchema) ? SchemaType.NormalSchema : SchemaType.EndlessSchema;
            Hero.SetHp(Hero.maxHp);
            var needed = Prerequisites(row);
            needed.ForEach(static skill => Take(skill));
            var before = Figures();
            Take(row.type, Skills.GetTempSkillRangeValue(row.type));
            // These two act on every update of the attack value.
            if (row.type is not (Skill_Type.FOCUS_SHOOT or Skill_Type.Warlike)) Compare(row.Id, Expected(SkillChanges, row.Id), before, faults);
            int health = enemy.currentHp;
            screen.Until(() => enemy.currentHp < health, frames: 300, what: $"a hit with {row.type}");
            Lose(row.type);
            Hero.ResetPlayEffect();
            Compare(-row.Id, "", before, faults);
            needed.ForEach(Lose);
            Hero.Node.Position = default;
        }
        Assert.Empty(faults);
        Assert.Empty(Skills.skill_TypesList);
        Assert.Empty(Skills.showSkill_List);
    }

    [Theory]
    [MemberData(nameof(Heroes))]
    public void A_prop_changes_what_it_should_and_a_buff_that_wears_off_undoes_that(PlayerRole role) {
        Begin(role);
        var enemy = Target(0, 4.5f);
        Level.Level = 45;
        var faults = new List<string>();
        foreach (var row in StaticGroup<PropInfo>.Infos.Values.Where(row => row.Fits(role)).OrderBy(static row => row.property != Prop_Type.BUFF)) {
            Hero.SetHp(Hero.maxHp);
            Hero.UpdateAllStats();
            var before = Figures();
            Take(row.type);
            Compare(row.Id, Expected(PropChanges, row.Id), before, faults);
            int health = enemy.currentHp;
            screen.Until(() => enemy.currentHp < health, frames: 400, what: $"a hit with {row.type}");
            // These two would change what later curses do.
            if (row.type is Prop_Item.蓝天仙子的祝福 or Prop_Item.诅咒手套) Props.propList.Remove(row.type);
            if (row.property != Prop_Type.BUFF) continue;
            for (int room = 0; room < row.round; room++) Props.ConsumeBuffProp();
            Hero.ResetPlayEffect();
            Compare(-row.Id, "", before, faults);
        }
        Assert.Empty(faults);
    }

    [Theory]
    [MemberData(nameof(Heroes))]
    public void A_continued_run_has_the_figures_that_it_was_left_with(PlayerRole role) {
        Begin(role);
        foreach (var row in SkillsOf(role).Where(static row => row.IsOpenIn(SchemaType.NormalSchema) && row.type != Skill_Type.FOCUS_SHOOT)) {
            for (int level = 0; level < Math.Clamp(Math.Abs(row.level[0]), 1, 2); level++) Take(row.type, Skills.GetTempSkillRangeValue(row.type));
        }
        foreach (var row in StaticGroup<PropInfo>.Infos.Values.Where(row => row.Fits(role))) Take(row.type);
        Props.ConsumeProp(Prop_Item.替身玩偶, 1, remove: false);
        var (figures, skills, props) = (RestedFigures(), Skills.showSkill_List.Order().ToList(), Props.propList.ToList());

        Continue();
        var faults = new List<string>();
        RestedFigures();
        Compare(0, "", figures, faults);
        Assert.Empty(faults);
        Assert.Equal(skills, Skills.showSkill_List.Order());
        Assert.Equal(props, Props.propList.ToList());
    }

    [Fact]
    public void What_changes_no_figure_is_asked_for_where_it_acts_and_all_have_texts_and_icons() {
        Begin();
        string code = string.Concat(Directory.EnumerateFiles(Path.Combine(Resources.Root, "../src/Game/Battle"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        // The first two heal at once; the last is offered nowhere.
        Skill_Type[] without = [Skill_Type.REPLY_HP, Skill_Type.TempREPLY_HP_Normal, Skill_Type.LIGTH_ARROW];
        Assert.All(Enum.GetValues<Skill_Type>().Except(without), skill => Assert.True(Expected(SkillChanges, (int)skill) != "" || code.Contains($"Skill_Type.{skill}")));
        Assert.All(Enum.GetValues<Prop_Item>().Except([Prop_Item.霉运星]), prop => Assert.True(Expected(PropChanges, (int)prop) != "" || code.Contains($"Prop_Item.{prop}")));
        Assert.Equal(Enum.GetValues<Skill_Type>(), StaticGroup<SkillTableInfo>.Infos.Values.Select(static row => row.type));
        Assert.Equal(Enum.GetValues<Prop_Item>(), StaticGroup<PropInfo>.Infos.Values.Select(static row => row.type));
        foreach (string language in (string[])["English", "Chinese"]) {
            StaticText.NowUseLanguage = language;
            Assert.All(StaticGroup<SkillTableInfo>.Infos.Keys, static id => AssertShown(CardKind.Skill, id));
            Assert.All(StaticGroup<PropInfo>.Infos.Keys, static id => AssertShown(CardKind.Prop, id));
        }

        static void AssertShown(CardKind kind, int id) =>
            Assert.True(kind.Name(id) != "" && kind.Description(id) is { Length: > 0 } words && !words.Contains('{') && kind.Icon(id) is not null);
    }

    private static IEnumerable<SkillTableInfo> SkillsOf(PlayerRole role) => StaticGroup<SkillTableInfo>.Infos.Values
        .Where(row => row.isOpen.Contains(1) && (row.job == (int)role || row.job is SkillTableInfo.AnyHero or SkillTableInfo.HiddenJob or SkillTableInfo.EventJob));

    private static List<Skill_Type> Prerequisites(SkillTableInfo row) => row.front[0] == 0 ? [] : [.. Prerequisites(SkillTableInfo.Of(row.front[0])!), row.front[0]];

    private static string Expected(string table, int id) => Regex.Match(table, $@"\b{id}\b[ \d]*: ([^|\n]+)").Groups[1].Value.Trim();

    /// <param name="id">Negative for a loss.</param>
    private static void Compare(int id, string expected, Dictionary<string, float> before, List<string> faults) {
        var changed = Figures().Where(now => MathF.Abs(now.Value - before[now.Key]) > 1e-4f).Select(now => (now.Value > before[now.Key] ? "+" : "-") + now.Key).Order();
        if (!changed.SequenceEqual(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order())) faults.Add($"{id}: '{string.Join(' ', changed)}' for '{expected}'");
    }

    private static Dictionary<string, float> RestedFigures() {
        Hero.SetHp(Hero.maxHp);
        Hero.Get<BobbyKit>()?.curRageValue = 0;
        Hero.UpdateAllStats();
        return Figures();
    }

    private static Dictionary<string, float> Figures() {
        var (hero, book) = (Hero, Skills);
        var bobby = hero.Get<BobbyKit>();
        var patches = hero.Get<RedHoodKit>()?.otherExplosion.Values.ToList() ?? [];
        return new() {
            ["health"] = hero.maxHp,
            ["defence"] = hero.def,
            ["tenacity"] = hero.tenacity,
            ["dodge"] = hero.dodge,
            ["thorns"] = hero.thorns.finalValue,
            ["collisionGuard"] = book.collisionDamageLess,
            ["bulletGuard"] = book.bulletDamageLess,
            ["lives"] = book.additionalNum,
            ["healing"] = hero.goodHeartReplyHp * (1 + Props.replyHPRate),
            ["lifeSteal"] = hero.suckBlood,
            ["attack"] = hero.damageValueInfo.finalValue,
            ["interval"] = hero.atkCd,
            ["leastInterval"] = hero.maxAtkCd,
            ["reach"] = hero.atkDis.baseValue,
            ["crit"] = hero.critRate.finalValue,
            ["critDamage"] = hero.critMult,
            ["headShot"] = hero.headShotRate,
            ["kill"] = hero.killRate,
            ["miss"] = Props.missRate,
            ["elementDamage"] = Props.elementAttributeDic.Values.Sum(static factor => factor - 1),
            ["speed"] = book.playerMoveSpeed + Props.playerMoveSpeed,
            ["experience"] = book.epUpRate,
            ["coins"] = book.moneyReward,
            ["diamonds"] = hero.lookDiamondRote,
            ["cards"] = book.randomSkillNum,
            ["beams"] = book.deathLightNum,
            ["walls"] = Layers.Meet(BattleLayers.Player, BattleLayers.Brrier) ? 1 : 0,
            ["water"] = Layers.Meet(BattleLayers.Player, BattleLayers.Water) ? 1 : 0,
            ["buffs"] = hero.buffs.Count(static buff => buff.additionType is AdditionType.UnitInvincible or AdditionType.Absorb),
            ["orbits"] = Orbiting(hero.Node.Find("SkillParent")!),
            ["swords"] = book.elementSwordNum,
            ["waves"] = book.swordkeeNum,
            ["focus"] = book.focusAtk,
            ["leap"] = book.skillFulJumpDamage,
            ["sweep"] = book.swordStrongDamage,
            ["clip"] = hero.specialAttackClip,
            ["bounces"] = book.maxCatapultWall,
            ["chains"] = book.maxCatapultEnemy,
            ["pierce"] = hero.penetratScale,
            ["volleys"] = book.continuousAtk,
            ["front"] = book.frontAtk,
            ["back"] = book.behindAtk,
            ["slope"] = book.slopeAtk,
            ["side"] = book.sideAtk,
            ["elements"] = hero.bulletAttribute.Count,
            ["bulletLayer"] = hero.bulletLayer,
            ["charge"] = hero.powerStorageTime,
            ["patchDamage"] = patches.Sum(static patch => patch.damageScale),
            ["patchTime"] = patches.Sum(static patch => patch.duration),
            ["targets"] = book.additionalAttackTarget,
            ["split"] = book.splitBulletDamageScale,
            ["melee"] = book.rangeAttackDamageScale,
            ["wideBlast"] = book.heroExplosion?.Name == "ExplosionRangePlus" ? 1 : 0,
            ["tricks"] = book.additionBuffRange.Count,
            ["onVolley"] = hero.onFireAttack.Count,
            ["onHurt"] = hero.takeDamageSkill.Count,
            ["cardLevels"] = hero.Get<ElsaKit>()?.selectCardsDic.Values.Sum(static card => card.level) ?? 0,
            ["skillDamage"] = hero.skillDamageMult,
            ["blowDamage"] = hero.atkDamageMult,
            ["rageGain"] = bobby?.addRageMult ?? 0,
            ["rageCost"] = bobby?.rageSkillExpendMult ?? 0,
            ["spinCost"] = bobby?.rotateAttackExpendMult ?? 0,
            ["spinInterval"] = bobby?.rotateAttackDamageUnit ?? 0,
        };
    }

    private static int Orbiting(Node holder) {
        int count = 0;
        foreach (var child in holder.Children) {
            if (child.Name.EndsWith("Parent", StringComparison.Ordinal)) count += Orbiting(child);
            else if (child.Active) count++;
        }
        return count;
    }
}
