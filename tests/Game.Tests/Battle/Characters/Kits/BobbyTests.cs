namespace Lanternwood.Game.Tests;

public sealed class BobbyTests() : KitArena<BobbyKit>("Bobby") {
    [Theory]
    [InlineData(null, 1.5f)]
    [InlineData(10f, 0)]
    [InlineData(2.1f, 0)]
    public void A_sprint_ends_at_the_first_enemy_or_rock(float? rock, float share) {
        var enemy = Posts((0, 22))[0];
        if (rock is { } z) Barrier(0, z);
        WalkAndStop();
        Until(() => player.anim!.Current().Name is "Atk5" or "Sprint", frames: 10);
        Until(() => player.anim!.IsIn("Idle"), frames: 35);
        Assert.Equal(Space.Round(share * Attack), Lost(enemy));
        Assert.InRange(player.Node.Position.Z, (rock ?? 21) - 4, (rock ?? 21) - 1);
        Assert.True(player.canChangeStatus && kit.curRageValue > 15 && !player.ContainsBuff(AdditionType.免疫击晕));
        Frames(1);
        Assert.Equal(0, Rocks());
    }

    [Fact]
    public void He_walks_through_rocks_and_breaks_only_those() {
        foreach (float x in (float[])[-1, 1, 5]) Barrier(x, 4);
        Hold(Key.W);
        Frames(60);
        Hold();
        Assert.Equal((1, true), (Rocks(), player.Node.Position.Z > 6));
    }

    private static int Rocks() => Node.AllInScene<BoxCollider>().Count(static box => box.Node.Layer == BattleLayers.Brrier);

    [Fact]
    public void The_spin_can_be_steered_and_lasts_as_long_as_the_rage() {
        var behind = Posts((0, -3))[0];
        Own(Skill_Type.RotateAttack);
        kit.AddRageValue(100);
        WalkAndStop();
        Until(() => kit.isRotate, frames: 20);
        Hold(Key.D);
        Frames(15);
        Hold();
        Assert.True(kit.isRotate && player.Node.Position.X > 1.5f);
        Frames(50);
        Until(() => !kit.isRotate, frames: 15);
        Assert.Equal((4 * Space.Round(Attack * SkillsAndProps.Basis(Skill_Type.RotateAttack)), false), (Lost(behind), kit.isInRage));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.7f, 30)]
    public void The_great_strike_spends_the_rage_and_only_it_has_the_raised_crit_rate(float cost, float left) {
        var enemy = Posts((0, 5))[0];
        Own(Skill_Type.GreatStrike);
        Own(Skill_Type.Violence);
        SkillTableInfo.Of(Skill_Type.Violence)!.basis = 1;
        kit.AddRageValue(100);
        kit.rageSkillExpendMult = cost;
        WalkAndStop();
        Until(() => Lost(enemy) > 0, frames: 50);
        Assert.Equal((2 * Space.Round(Attack * SkillsAndProps.Basis(Skill_Type.GreatStrike)), 0), (Lost(enemy), player.critRate.finalValue));
        Assert.Equal(left, kit.curRageValue, 1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_rage_attack_raises_his_guard_which_can_heal_prick_and_burst(bool hasAll) {
        var enemy = Posts((0, 5))[0];
        Own(Skill_Type.Protect);
        if (hasAll) foreach (var skill in (Skill_Type[])[Skill_Type.PiousPower, Skill_Type.ThornsPower, Skill_Type.DisciplinePower]) Own(skill);
        player.SetHp(player.maxHp / 2);
        kit.AddRageValue(100);
        WalkAndStop();
        Until(() => player.hpController!.curShieldValue > 0, frames: 20);
        Assert.Equal(player.maxHp * 0.2f, player.hpController!.curShieldValue, 5f);
        Assert.Equal(hasAll ? (Space.Round(player.maxHp * 0.03f), 1) : (0, 0), (player.currentHp - player.maxHp / 2, player.thorns.finalValue));
        player.AddShieldValue(-player.maxHp);
        Assert.Equal((hasAll ? Space.Round(player.maxHp * 0.3f) : 0, 0), (Lost(enemy), player.thorns.finalValue));
    }

    [Fact]
    public void Hammers_strike_one_after_the_other_and_then_return() {
        var enemy = Posts((0, 15))[0];
        foreach (var skill in (Skill_Type[])[Skill_Type.Hammer_Ice, Skill_Type.Hammer_Fire, Skill_Type.Bobby_ELEMENT_POWER]) Own(skill);
        (SkillManager.instance.skillElementList, SkillManager.instance.skillElementCd) = ([], 0.3f);
        Frames(20);
        kit.ReleaseHammer();
        Frames(24);
        Assert.Equal((true, false, false), (enemy.ContainsBuff(AdditionType.Fire), enemy.ContainsBuff(AdditionType.IceSpeedDown), player.swords!.Active));
        Frames(22);
        Assert.True(enemy.ContainsBuff(AdditionType.IceSpeedDown) && player.swords.Active);
        // With nobody left to strike they just go on circling.
        EnemyManager.instance.enemyList.Clear();
        kit.ReleaseHammer();
        Frames(1);
        Assert.True(player.swords.Active);
    }
}
