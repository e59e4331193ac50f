using System.Diagnostics;
using System.Text;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>A table of 5000 rows, from its file to rows in memory.</summary>
public sealed class Tables : IBench {
    public sealed class Unit : WeightInfo {
        [Ordinal(0)] public int type;
        [Ordinal(1)] public int num;
    }

    public sealed class Row : StaticInfo {
        public string name = "";
        public int quality, price, level;
        public float share, speed;
        public bool open;
        public int[] drops = [];
        public List<Unit> units = [];
    }

    public void Run() {
        string folder = Directory.CreateTempSubdirectory("lanternwood-").FullName;
        var text = new StringBuilder("{");
        for (int id = 1; id <= 5000; id++)
            text.Append($$"""
                {{(id > 1 ? "," : "")}}"{{id}}":{"id":{{id}},"name":"row {{id}}","quality":{{id % 5}},"price":250,"level":"12","share":0.35,"speed":2.5,"open":1,"drops":"1|2|3","units":"3|2|50;4|100|7"}
                """);
        File.WriteAllText(Path.Combine(folder, "big.json"), text.Append('}').ToString());

        // The first time counts for the player, the later ones for the loader itself.
        for (int i = 0; i < 6; i++) {
            Resources.Init(folder);
            long start = Stopwatch.GetTimestamp();
            StaticGroup<Row>.ReloadFromLocalJsonFile("big");
            if (i is 0 or 5) Console.WriteLine($"{(i == 0 ? "5000 rows loaded, first time" : "  once warm"),-50} {Stopwatch.GetElapsedTime(start).TotalMilliseconds,8:0.000} ms");
        }
        Directory.Delete(folder, true);
    }
}
