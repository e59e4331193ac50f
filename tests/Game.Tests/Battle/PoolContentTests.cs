namespace Lanternwood.Game.Tests;

public sealed class PoolContentTests : Arena {
    [Fact]
    public void EverythingThePoolIsAskedForCanBeMade() {
        Lines.Clear();
        var missing = StaticGroup<PrefabInfo>.Infos.Values.Where(static row => Templates.Load(row.path)?.Tree is null).Select(static row => row.path);
        Assert.Empty(missing);
        Assert.Empty(Lines);
    }
}
