namespace Lanternwood.Game.Tests;

public sealed class ObstacleTests : HeroArena {
    private static Node Trap(string name, Vector3 at) {
        var trap = Templates.Load("Obstacle/" + name)!.Make();
        trap.Position = at;
        return trap;
    }

    [Fact]
    public void Spikes_hurt_once_a_second_and_less_whoever_sees_through_them() {
        GameManager.instance.trapDamage = 10;
        StaticGroup<SkillTableInfo>.Infos[(int)Skill_Type.SEE_THROUGH] = new() { basis = 0.5f };
        StaticGroup<PropInfo>.Infos[(int)Prop_Item.洞察小] = new() { basis = 0.5f };
        hero.SetHp(500);
        Trap("Spikes", default);
        Frames(125);
        Assert.Equal(470, hero.currentHp);
        Own(Skill_Type.SEE_THROUGH);
        Own(Prop_Item.洞察小);
        Frames(50);
        Assert.Equal(468, hero.currentHp);
    }

    [Theory]
    [InlineData("Saw", 3)]
    [InlineData("Blade", 2.4f)]
    public void Gliding_traps_run_from_side_to_side(string name, float seconds) {
        var trap = Trap(name, new(4, 0, 12));
        foreach (float x in new[] { -4f, 4f, -4f }) {
            Frames((int)MathF.Round(seconds * 50));
            Assert.Equal(x, trap.Position.X, 0.2f);
        }
        Assert.Equal(8, Node.Named("groove")!.Scale.X, 3);
    }
}
