namespace Lanternwood.Game.Tests;

public sealed class ToleranceJsonDataTests {
    private static readonly ToleranceJsonData data = Json.Parse(
        """{"n":12,"r":2.5,"w":3.0,"big":9007199254740993,"t":" 12 ","yes":true,"no":false,"None":"False","nil":null,"cut":"a\ud83d","list":[1,"b",{"c":3}],"n":13}""");

    [Fact]
    public void Reading_never_fails() {
        Assert.Equal(13, data["n"].AsInt);
        Assert.Equal((0, 2.5f, "2.5"), (data["r"].AsInt, data["r"].AsFloat, data["r"].AsString));
        Assert.Equal((3, 12, 0), (data["w"].AsInt, data["t"].AsInt, data["yes"].AsInt));
        Assert.Equal(9007199254740993, data["big"].AsLong);
        Assert.Equal(("True", "", ""), (data["yes"].AsString, data["list"].AsString, data["nil"].AsString));
        Assert.Equal("", data["cut"].AsString);
        Assert.Equal((true, false, false, true), (data["yes"].AsBool, data["no"].AsBool, data["None"].AsBool, data["t"].AsBool));
        Assert.Equal(3, data["list"][2]["c"].AsInt);
        Assert.True(data["nil"].HasError && data["list"][-1].HasError && data["x"][5]["y"].HasError && data["list"]["0"].HasError);
        Assert.True(data.IsMap && data["list"].IsArray && data["n"].IsValue && !default(ToleranceJsonData).IsValue);
    }

    [Fact]
    public void Walks_keep_the_order_and_can_be_stopped() {
        var seen = new List<string>();
        data.ForEachInMap((key, value) => { seen.Add(key); return key != "w"; });
        data["list"].ForEachInArray((i, value) => { seen.Add(i + value.AsString); return true; });
        data["list"].ForEachInMap((_, _) => throw new InvalidOperationException());
        Assert.Equal(["n", "r", "w", "01", "1b", "2"], seen);
    }
}
