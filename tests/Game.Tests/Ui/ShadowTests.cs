using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class ShadowTests : ScreenWorld {
    [Fact]
    public void A_planar_shadow_has_one_slot_while_its_driver_is_on() {
        var scene = Template.FromText("""
            <Node>
              <Node name="light" turn="90 0 0"/>
              <Node name="casters"><Node name="box" at="0 2 0"><MeshView/></Node></Node>
              <Node><has><PlanarShadows/><Example ShadowingLight="light" ShadowingObjectsRootGO="casters" ShadowColor="#000000"/></has></Node>
            </Node>
            """).Make();
        var driver = scene.GetBelow<Example>()!;
        var slots = scene.GetBelow<MeshView>()!.ShadowSlots!;
        driver.Enabled = false;
        Assert.Empty(slots);
        driver.Enabled = true;
        Frames(1);
        Assert.Equal(2.01f, Assert.Single(slots)["_ShadowAttitude"], 0.001f);
        Assert.Equal(-1, slots[0].GetColor("_ShadowingLightDir").G, 0.001f);
    }

    [Fact]
    public void The_battle_s_projector_follows_the_hero_and_takes_the_quality_s_size() {
        Enter(Stage.Menu);
        Quality.Most = 1;
        screen.StartRun();
        screen.Frames(2);
        var projector = Projector.Main!;
        Assert.Equal(1024, projector.TextureSize);
        Assert.InRange(Vector3.Distance(projector.Node.Position + projector.Node.Forward * 50, GameManager.instance.player.Node.Position), 0, 0.01f);
        Assert.False(screen.IsShown("Overlay"));
    }
}
