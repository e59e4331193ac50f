namespace Lanternwood.Game.Tests;

public sealed class OrbitTests() : KitArena<AliceKit>("Alice") {
    private static void Change(string name, bool isAdd) => SkillManager.instance.CreateBallSword(name, ElementAttribute.ICE, 30, isAdd, OrbitHolder.Swords);

    [Fact]
    public void Swords_are_spread_hurt_whom_they_touch_and_leave_again() {
        var enemy = Posts((0, 4.4f))[0];
        foreach (string name in (string[])["IceSword", "FireSword", "IceSword"]) Change(name, isAdd: true);
        Assert.Equal([0, 60, 120], Yaws());
        Until(() => Lost(enemy) > 0, frames: 20);
        Assert.True(Lost(enemy) >= 30 && enemy.ContainsBuff(AdditionType.IceSpeedDown));
        Change("FireSword", isAdd: false);
        Assert.Equal([0, 90], Yaws());

        IEnumerable<int> Yaws() => SkillManager.instance.GetActiveCount(player.swords!).Select(static s => Space.Round(s.LocalEuler.Y));
    }

    [Fact]
    public void A_sword_slides_out_while_the_hero_walks_and_during_a_release() {
        Change("IceSword", isAdd: true);
        var sword = Node.AllInScene<BallSwordSkillBase>().Single(static s => s.Node.LocalPosition.X < 0);
        Hold(Key.W);
        After(30, sword.maxPosition);
        Hold();
        After(30, sword.minPosition);
        sword.ReleaseSkill();
        After(25, sword.tempMaxPosition);
        After(28, sword.minPosition);
        Assert.False(sword.isInSkill);

        void After(int frames, float distance) {
            Frames(frames);
            Assert.Equal(-distance, sword.Node.LocalPosition.X, 0.2f);
        }
    }

    [Fact]
    public void Now_and_then_all_swing_out_together_whenever_they_came() {
        Change("IceSword", isAdd: true);
        Frames(100);
        Change("FireSword", isAdd: true);
        var swords = Node.AllInScene<BallSwordSkillBase>();
        Until(() => swords.Exists(static sword => sword.isInSkill), frames: 300);
        Assert.Equal((4, true), (swords.Count, swords.TrueForAll(static sword => sword.isInSkill)));
    }

    [Fact]
    public void Shields_swallow_some_of_the_bullets_from_all_around() {
        ObjectPool.GetInstance().GetObj("ShiledRound", default, Quaternion.Identity, player.Node.Find("SkillParent"));
        player.injuredCd = 0;
        for (int yaw = 0; yaw < 360; yaw += 15)
            SkillManager.instance.Fire("Bullet1", new(10), Vector3.Transform(new(0, 1, -6), Space.Yaw(yaw)), Space.Yaw(yaw), isRandomShot: false, catapultWallMax: 0);
        Frames(60);
        Assert.InRange(Lost(player), 80, 190);
    }
}
