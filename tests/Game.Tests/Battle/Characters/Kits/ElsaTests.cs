namespace Lanternwood.Game.Tests;

public sealed class ElsaTests() : KitArena<ElsaKit>("Elsa") {
    private void Give(FSMCardsStatus card, int level = 1, float scale = 1) {
        var kind = (ReadOnlySpan<AdditionType>)[AdditionType.Comet, AdditionType.IceShield, AdditionType.RangeThunder, AdditionType.Diffuse];
        kit.selectCardsDic[card] = new(kind[(int)card], scale) { level = level, objectArgs = "Bullet_Diffuse" };
        kit.cardController!.AddSelectCard(card);
    }

    [Fact]
    public void Cards_turn_while_she_waits_and_her_next_attack_releases_the_one_in_front() {
        Give(FSMCardsStatus.Fire);
        Give(FSMCardsStatus.Ice, scale: 0.2f);
        var bar = kit.cardController!;
        Until(() => bar.Node.Active, frames: 110);
        var fronts = new List<FSMCardsStatus>();
        for (int i = 0; i < 3; i++) {
            Frames(27);
            fronts.Add(bar.GetCurCard());
            Assert.Same(bar.imgDic[fronts[^1]], bar.curCard!.Picture);
        }
        Assert.Equal([FSMCardsStatus.Ice, FSMCardsStatus.Fire, FSMCardsStatus.Ice], fronts);
        Target(0, 10);
        WalkAndStop();
        Until(() => player.hpController!.curShieldValue > 0, frames: 40);
        Frames(2);
        Assert.False(bar.Node.Active || player.IsCharged);
    }

    [Fact]
    public void Raising_the_ice_shield_costs_her_no_volley() {
        SkillManager.instance.continuousAtk = 1;
        Give(FSMCardsStatus.Ice, scale: 0.2f);
        Until(() => kit.cardController!.Node.Active, frames: 110);
        Target(0, 14);
        WalkAndStop();
        Until(() => player.hpController!.curShieldValue > 0, frames: 40);
        Frames(10);
        Assert.Equal(2, Shots().DistinctBy(static shot => shot.spwanTime).Count());
    }

    [Fact]
    public void The_clip_of_every_card_can_release_it_twice() =>
        Assert.All(Enum.GetValues<FSMCardsStatus>(), card => {
            var events = player.anim!.EventsOf(CharacterPlayer.AttackClipName(player.skillClipsDic[new CardSkill(card, 1).Skill]));
            Assert.Contains(events, static e => e.Operation == nameof(AnimController.AddReleasePot));
        });

    // What is in the air 0.2 s after the release.
    [Theory]
    [InlineData(FSMCardsStatus.Fire, 1, 1)]
    [InlineData(FSMCardsStatus.Fire, 5, 2)]
    [InlineData(FSMCardsStatus.Poison, 1, 16)]
    [InlineData(FSMCardsStatus.Poison, 5, 32)]
    public void The_fifth_level_casts_twice(FSMCardsStatus card, int level, int shots) {
        var enemy = Posts((0, 10))[0];
        Give(card, level, scale: 2);
        kit.ReleaseCards((int)card);
        Frames(10);
        Assert.Equal(Enumerable.Repeat(2 * Attack, shots), Shots().Select(static s => s.finalDamageInfo.damage));
        Frames(30);
        Assert.True(Lost(enemy) >= 2 * Attack);
    }

    [Fact]
    public void Poison_of_the_third_level_comes_back() {
        Give(FSMCardsStatus.Poison, level: 3);
        kit.ReleaseCards((int)FSMCardsStatus.Poison);
        Frames(50);
        Assert.All(Shots(), static s => Assert.InRange(s.Node.Position.Length(), 12, 15));
        Frames(48);
        Assert.Equal(16, Shots().Count(static s => s.Node.Position.Flat().Length() < 1.5f));
        Frames(5);
        Assert.Empty(Shots());
    }

    // Enemies ahead at 10 and at 25, and one at 45 degrees.
    [Theory]
    [InlineData(1, new[] { true, false, false })]
    [InlineData(3, new[] { true, true, false })]
    [InlineData(5, new[] { true, true, true })]
    public void Thunder_reaches_farther_and_wider_by_level(int level, bool[] struck) {
        var enemies = Posts((0, 10), (0, 25), (-10, 10));
        Give(FSMCardsStatus.Thunder, level);
        kit.ReleaseCards((int)FSMCardsStatus.Thunder);
        Assert.Equal(struck, enemies.Select(e => Lost(e) >= Attack));
        Assert.Equal(level > 1, enemies[0].ContainsBuff(AdditionType.Vertigo));
        Frames(17);
        Assert.Empty(Node.AllInScene<UVChainLightning>());
    }

    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(2, true, 0)]
    [InlineData(3, false, 16)]
    [InlineData(5, false, 32)]
    public void The_ice_shield_attacks_when_it_breaks(int level, bool pushes, int shots) {
        var enemy = Posts((0, 8))[0];
        Give(FSMCardsStatus.Ice, level, scale: 0.1f);
        Own(Skill_Type.MultipleRelease);
        kit.ReleaseCards((int)FSMCardsStatus.Ice);
        int shield = player.hpController!.curShieldValue;
        Assert.Equal(Space.Round(0.1f * SkillsAndProps.Basis(Skill_Type.MultipleRelease) * player.maxHp), shield);
        Assert.Equal((0.1f, 0), (kit.selectCardsDic[FSMCardsStatus.Ice].damageScaleAndDuration.damageScale, Lost(enemy)));
        player.TakeDamage(new(200) { attributePersistence = true });
        Frames(10);
        Assert.Equal((pushes, shots), (Lost(enemy) > 0, Shots().Count));
        Assert.All(Shots(), shot => Assert.Equal(2 * shield, shot.finalDamageInfo.damage, 1f));
    }
}
