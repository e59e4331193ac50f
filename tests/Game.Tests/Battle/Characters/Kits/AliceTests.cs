namespace Lanternwood.Game.Tests;

public sealed class AliceTests() : KitArena<AliceKit>("Alice") {
    // In multiples of her attack, for enemies ahead, at 45 degrees, behind, and ahead but 9 away. Every roll would be a crit.
    [Theory]
    [InlineData("", new[] { 1, 0, 0, 0 })]
    [InlineData("2_60_1_0", new[] { 2, 2, 0, 0 })]
    [InlineData("1_180_1.5_1", new[] { 2, 2, 2, 2 })]
    [InlineData("1_30_1.1_0_1", new[] { 2, 0, 0, 2 })]
    public void Sweeps_hit_their_fan_and_crit_only_as_told(string args, int[] lost) {
        var enemies = Posts((0, 4), (4, 4), (0, -5), (0, 9));
        player.roleDataInfo.crit = 1;
        kit.RangeAttack(args);
        Assert.Equal(lost.Select(share => share * Attack), enemies.Select(Lost));
    }

    [Fact]
    public void A_curse_halves_the_crits_of_her_sweeps_too() {
        var enemy = Posts((0, 4))[0];
        LevelManager.instance.enemyBuffsList = [AdditionType.无法暴击];
        PropManager.instance.critMult = 4;
        kit.RangeAttack("1_30_1_1");
        Assert.Equal(3 * Attack, Lost(enemy));
    }

    [Theory]
    [InlineData(9)]
    [InlineData(20)]
    public void A_leap_lands_strikes_once_and_gives_control_back(float distance) {
        var enemy = Posts((0, distance))[0];
        Own(Skill_Type.JUMP_ATK_VERTIGO);
        Leap(enemy);
        Frames(4);
        Assert.False(player.collider.Enabled || player.canChangeStatus);
        Until(() => Lost(enemy) > 0, frames: 30);
        Assert.Equal(distance - 5, player.Node.Position.Z, 0.01f);
        Assert.Equal((Space.Round(Attack * 1.6f), true, false), (Lost(enemy), enemy.ContainsBuff(AdditionType.Vertigo), enemy.CanJump()));
        Until(() => player.canChangeStatus, frames: 15);
        Assert.Equal((true, 1), (player.collider.Enabled, player.anim!.Speed));
    }

    [Fact]
    public void A_landing_pulls_sends_waves_and_lets_the_swords_fly() {
        var enemies = Posts((0, 12), (-9, 7));
        enemies[1].isUnMove = false;
        foreach (var skill in (Skill_Type[])[Skill_Type.JUMP_ATK_DRAG, Skill_Type.JUMP_ATK_SWORDKEE, Skill_Type.ALICE_ELEMENT_POWER, Skill_Type.FIRE_SWORD, Skill_Type.ICE_SWORD]) Own(skill);
        SkillManager.instance.swordkeeNum = 8;
        SkillManager.instance.skillTypeDataDic[Skill_Type.JUMP_ATK_SWORDKEE].skillLevel = 2;
        Leap(enemies[0]);
        Until(() => player.collider.Enabled, frames: 30);
        Assert.Equal(Enumerable.Repeat((int)(Attack * Math.Pow(SkillsAndProps.Basis(Skill_Type.JUMP_ATK_SWORDKEE), 2)), 8), Shots().Select(static s => s.finalDamageInfo.damage));
        Frames(18);
        Assert.Equal(-5, enemies[1].Node.Position.X, 0.5f);
        Assert.Equal((4, false), (Node.AllInScene<BallSwordSkillBase>().Count, player.swords!.Active));
        Frames(30);
        Assert.Equal((0, true), (Node.AllInScene<BallSwordSkillBase>().Count, player.swords.Active));
        Assert.True(enemies[0].ContainsBuff(AdditionType.Fire) && enemies[0].ContainsBuff(AdditionType.IceSpeedDown));
    }

    [Fact]
    public void A_pulled_enemy_stops_at_a_pool() {
        var enemies = Posts((0, 12), (-9, 7));
        enemies[1].isUnMove = false;
        new Node("Water") { Position = new(-6.5f, 0, 7), Layer = BattleLayers.Water }.Add<BoxCollider>(static pool => pool.Size = new(2, 2, 6));
        Own(Skill_Type.JUMP_ATK_DRAG);
        Leap(enemies[0]);
        Until(() => player.collider.Enabled, frames: 30);
        Frames(18);
        Assert.InRange(enemies[1].Node.Position.X, -9, -8);
    }

    [Fact]
    public void Swords_that_fly_deal_what_their_card_says() {
        var enemy = Posts((0, 12))[0];
        foreach (var skill in (Skill_Type[])[Skill_Type.FIRE_SWORD, Skill_Type.ICE_SWORD]) Own(skill);
        kit.FlyTarget(enemy.Node, SkillsAndProps.Basis(Skill_Type.ALICE_ELEMENT_POWER) * 3);
        Frames(60);
        // 80 % of her attack, 80 % more for each element, and what fire and ice add.
        Assert.InRange(Lost(enemy) / (float)Attack, 2.4f, 3);
    }

    [Theory]
    [InlineData(10104, 12, false, "red")]
    [InlineData(10105, 12, true, "green")]
    [InlineData(10105, 5, false, "none")]
    [InlineData(10111, 12, true, "none")]
    public void A_line_teaches_the_leap_in_two_rooms(int room, float distance, bool isMarked, string line) {
        var enemy = Posts((0, distance))[0];
        var floor = LevelFloor.instance;
        (floor.data, floor.isGuide) = (new() { Id = room }, true);
        GameManager.instance.SetCurLevelFloor(floor);
        enemy.CanJump(isMarked);
        kit.DrawAliceJumpLine();
        Assert.Equal(line, kit.aliceLine is not { Node.Active: true } shown ? "none" : shown.EndColor.R > shown.EndColor.G ? "red" : "green");
    }

    private void Leap(CharacterEnemy enemy) {
        player.enemyTarget = enemy;
        enemy.CanJump(true);
        kit.lockPot = enemy.Node.Position - Vector3.UnitZ * 5;
        kit.JumpHack();
    }
}
