namespace Lanternwood.Game.Tests;

public sealed class CellTests : IDisposable {
    public enum Kind { Equipment = 1, Coins = 3 }

    public class Unit : WeightInfo {
        [Ordinal(1)] public int id;
        [Ordinal(0)] public Kind type;
        [Ordinal(2)] private int num = -1;
        public int Num { get => num; set => num = value; }
        public string notInTheCell = "as made";
    }

    private readonly List<string> lines = [];

    public CellTests() => Log.Written += Keep;
    public void Dispose() => Log.Written -= Keep;
    private void Keep(Log.Kind kind, string text) => lines.Add(text);

    private static T Cell<T>(string text) => DataCoder.ConvertStringToUniversalValue<T>(text)!;

    [Theory]
    [InlineData("12", 12)]
    [InlineData(" -3 ", -3)]
    [InlineData("1.5", 1.5f)]
    [InlineData("-1e2", -100d)]
    [InlineData("x", 'x')]
    [InlineData("-", "")]
    [InlineData("", "")]
    [InlineData("0", false)]
    [InlineData("false", false)]
    [InlineData("False", true)]
    [InlineData(" 0", true)]
    [InlineData("3", Kind.Coins)]
    public void Plain_cells(string text, object value) => Assert.Equal(value, DataCoder.ConvertStringToUniversalValue(text, value.GetType()));

    [Theory]
    [InlineData("", typeof(int), "DataCoder: Can not convert your Int32, it is empty!")]
    [InlineData("-", typeof(Unit), "DataCoder: Can not convert your Unit, it is empty!")]
    [InlineData("-", typeof(bool), "DataCoder: Can not convert your Boolean")]
    [InlineData("1", typeof(DateTime), "DataCoder: Can not convert your DateTime, not support this type!")]
    [InlineData("1", typeof(System.Numerics.Vector2), "DataCoder: Can not convert your Vector2, not support this type!")]
    [InlineData("1|2|3", typeof(Unit[]), "DataCoder: Can not convert 1|2|3 to Unit because the field count is not equal!")]
    [InlineData("1|2|", typeof(int[]), "DataCoder: Can not convert your Int32, it is empty!")]
    [InlineData("1,5", typeof(float), null)]
    [InlineData("Coins", typeof(Kind), null)]
    [InlineData("256", typeof(byte), null)]
    public void Cells_that_do_not_fit(string text, Type type, string? message) {
        var error = Assert.ThrowsAny<Exception>(() => DataCoder.ConvertStringToUniversalValue(text, type));
        if (message is not null) Assert.Equal(message, error.Message);
        Assert.Contains($"DataCoder: Can not convert your \"{text}\" to {type.Name}!", lines);
    }

    [Fact]
    public void Groups() {
        Assert.Equal([1, 2, 3], Cell<int[]>("1|2|3"));
        Assert.Equal([1, 2, 3], Cell<List<int>>("1;2;3"));
        Assert.Equal([[1, 2], [3, 4]], Cell<List<List<int>>>("1|2;3|4"));
        Assert.Equal([[1, 2]], Cell<int[][]>("1;2"));
        Assert.Empty(Cell<int[]>("-"));
        Assert.Equal([(Kind.Coins, 1001, 2, 50)], Cell<List<Unit>>("3|1001|2|50").Select(Parts));
        Assert.Equal([(Kind.Coins, 1001, 2, 50), (Kind.Equipment, 0, 100, 7)], Cell<Unit[]>("3|1001|2|50;1|0|100|7").Select(Parts));
        Assert.Equal((Kind.Coins, 1001, 2, 50), Parts(Cell<Unit>("3;1001;2;50")));

        static (Kind, int, int, int) Parts(Unit unit) => (unit.type, unit.id, unit.Num, unit.weight);
    }

    [Fact]
    public void A_failure_inside_a_group_tells_every_level_that_wants_to_know() {
        Assert.ThrowsAny<Exception>(() => DataCoder.ConvertStringToUniversalValue("1|x", typeof(int[]), true));
        Assert.Single(lines);
        Assert.ThrowsAny<Exception>(() => DataCoder.ConvertStringToUniversalValue("1|x", typeof(int[])));
        Assert.Equal(3, lines.Count);
    }

    [Fact]
    public void A_draw_follows_the_weights() {
        List<Unit> units = [new() { id = 1, weight = 1 }, new() { id = 2 }, new() { id = 3, weight = 3 }];
        var drawn = Enumerable.Range(0, 4000).Select(_ => WeightInfo.GetRandomInfo(units)!.id).CountBy(id => id).ToDictionary();
        Assert.Equal([1, 3], drawn.Keys.Order());
        Assert.InRange(drawn[1], 850, 1150);
        while (WeightInfo.GetRandomInfo(units, true) is not null) { }
        Assert.Equal(2, Assert.Single(units).id);
        Assert.Null(WeightInfo.GetRandomInfo(Array.Empty<Unit>()));
    }
}
