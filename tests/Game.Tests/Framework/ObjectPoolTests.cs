namespace Lanternwood.Game.Tests;

public sealed class ObjectPoolTests : GameWorld {
    private readonly ObjectPool pool;

    public ObjectPoolTests() {
        Content("table/table_prefab.json", """{"1": {"id": 1, "name": "Fx", "path": "Effect/Spark"}, "2": {"id": 2, "name": "Lost", "path": "Effect/Nowhere"}}""");
        Content("Effect/Spark.xml", """<Node name="Spark" at="1 2 3"><has><Particles Duration=".2" Lifetime=".1 .3" Rate="10"/></has></Node>""");
        new Node().Add<ObjectPoolComponent>();
        pool = ObjectPool.GetInstance();
    }

    [Fact]
    public void What_is_handed_back_is_taken_again_the_eldest_first() {
        var parent = new Node { LocalScale = new(2) };
        Node a = pool.GetObj("Fx")!, b = pool.GetObj("Fx", new(1, 0, 0), Quaternion.Identity, parent)!;
        Assert.Equal(("Fx", new Vector3(1, 2, 3), new Vector3(2, 0, 0)), (a.Name, a.Position, b.Position));
        pool.RecycleObj(a);
        pool.RecycleObj(b);
        pool.RecycleObj(a);
        Assert.False(a.Active);
        Assert.Equal(2, pool.GetObjects("Fx")!.Count);
        Assert.Same(a, pool.GetObj("Fx", Vector3.One, Quaternion.Identity, parent));
        Assert.Equal((true, Vector3.One, Vector3.One), (a.Active, a.LocalPosition, a.LocalScale));
        Assert.Same(b, pool.GetObj("Fx"));
        Assert.NotSame(a, pool.GetObj("Fx"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Objects_that_went_with_their_scene_are_neither_handed_out_nor_kept(bool isCleanedUp) {
        var old = Enumerable.Range(0, 5).Select(_ => pool.GetObj("Fx")!).ToList();
        old.ForEach(pool.RecycleObj);
        Scenes.Define("next", Template.FromText("<Scene/>"));
        Scenes.Load("next");
        Frames(1);
        if (isCleanedUp) pool.DropGone();
        else Assert.True(pool.GetObj("Fx").Alive());
        Assert.Empty(pool.GetObjects("Fx")!);
    }

    [Theory]
    [InlineData("Lost")]
    [InlineData("fx")]
    public void A_name_without_a_template_gives_none_and_says_so(string name) {
        ExpectErrors("找不到");
        Assert.Null(pool.GetObj(name));
        Assert.Null(pool.GetObj(name, default, Quaternion.Identity));
        Assert.Equal(2, Lines.Count(l => l == "找不到" + name));
    }

    [Fact]
    public void An_effect_goes_back_by_itself_but_never_from_its_next_user() {
        var effect = pool.GetObj("Fx")!;
        ExTools.SetAutoRecycle(effect, true);
        Frames(20);
        pool.RecycleObj(effect);
        Assert.Same(effect, pool.GetObj("Fx"));
        Frames(20);
        Assert.True(effect.Active);
        ExTools.SetAutoRecycle(effect, true);
        Frames(30);
        Assert.False(effect.Active);
        var looping = pool.GetObj("Fx")!;
        looping.Get<Particles>()!.Loop = true;
        ExTools.SetAutoRecycle(looping, true);
        Frames(100);
        Assert.True(looping.Active);
    }
}
