namespace Lanternwood.Game.Tests;

public sealed class AlibabaTests() : KitArena<AlibabaKit>("Alibaba") {
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Every_clip_has_the_extra_shots_and_the_shadow(int clip) {
        SkillManager.instance.continuousAtk = 2;
        Own(Prop_Item.阿里巴巴专属);
        player.DoPlayAttack(clip);
        Frames(32);
        Assert.Equal((3, 1), (Shots().Count, Node.AllInScene<ShadowPlayer>().Count));
    }
}
