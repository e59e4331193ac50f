namespace Lanternwood.Game.Tests;

public sealed class RedHoodTests() : KitArena<RedHoodKit>("RedHood") {
    [Fact]
    public void A_lob_hits_at_every_distance_in_her_reach() {
        var enemy = Posts((0, 5))[0];
        for (float distance = 1.4f; distance < player.atkDis.finalValue; distance += 0.8f) {
            enemy.Node.Position = new(0, 0, distance);
            Frames(2);
            int before = Lost(enemy);
            player.FireAttack();
            Frames(60);
            Assert.Equal((distance, Attack), (distance, Lost(enemy) - before));
        }
    }

    [Theory]
    [InlineData(AdditionType.Vertigo)]
    [InlineData(AdditionType.Chaos)]
    [InlineData(AdditionType.Muddy)]
    [InlineData(AdditionType.Drag)]
    public void A_buffed_lob_is_four_times_as_strong_and_hands_its_buff_on(AdditionType buff) {
        var enemy = Posts((0, 10))[0];
        enemy.isUnMove = false;
        SkillManager.instance.additionBuffRange[new(buff, 20, 2)] = 1;
        player.FireAttack();
        Until(() => Lost(enemy) > 0, frames: 40);
        Assert.Equal((4 * Attack, true), (Lost(enemy), enemy.ContainsBuff(buff)));
    }

    [Fact]
    public void A_rider_hurts_whom_it_passes_and_ends_with_its_lob() {
        var enemies = Posts((0, 8), (0, 16));
        Own(Prop_Item.小红帽专属);
        player.enemyTarget = enemies[1];
        for (int i = 1; i <= 3; i++) {
            player.FireAttack();
            Assert.Single(Shots().OfType<EnergyShootBullet>());
            Frames(50);
            Assert.Equal(i * Space.Round(Attack * SkillsAndProps.Basis(Prop_Item.小红帽专属)), Lost(enemies[0]));
        }
    }
}
