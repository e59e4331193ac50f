using System.Diagnostics;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>What saving costs a frame, and how long until all is on the disk and read again.</summary>
public sealed class Saving : IBench {
    public sealed class Piece {
        public int id = 1001, level = 12, locked;
        public float effect = 0.125f;
        public List<int> affixes = [3, 1, 4, 1, 5];
    }

    public void Run() {
        string folder = Directory.CreateTempSubdirectory("lanternwood-").FullName;
        Device.DataFolder = folder;
        DataCoder.Init();

        int round = 0;
        IBench.Measure("100 values saved in one frame", () => {
            round++;
            for (int i = 0; i < 100; i++) Save(i, round);
            DataCoder.CheckDirtyToSaveKeys();
        }, 100);
        DataCoder.Flush();

        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < 1000; i++) Save(i, i);
        DataCoder.CheckDirtyToSaveKeys();
        Tell("1000 values saved", start);
        DataCoder.Flush();
        Tell("  until they are on the disk", start);

        DataCoder.Reset();
        start = Stopwatch.GetTimestamp();
        DataCoder.Init();
        for (int i = 0; i < 1000; i++) Load(i);
        Tell("1000 values loaded after a restart", start);

        DataCoder.Reset();
        Directory.Delete(folder, true);
    }

    // A mix as in the game: flags and counters, texts, records and collections.
    private static void Save(int i, int value) {
        if (i % 4 == 0) DataCoder.SaveValue("record" + i, new Piece { level = value });
        else if (i % 4 == 1) DataCoder.SaveValue("text" + i, "Little Red Riding Hood");
        else if (i % 10 == 2) DataCoder.SaveValue("dict" + i, new Dictionary<int, int> { [1] = value, [2] = 2, [3] = 3 });
        else DataCoder.SaveValue("number" + i, value);
    }

    private static void Load(int i) {
        if (i % 4 == 0) DataCoder.LoadValue<Piece>("record" + i);
        else if (i % 4 == 1) DataCoder.LoadValue<string>("text" + i);
        else if (i % 10 == 2) DataCoder.LoadValue<Dictionary<int, int>>("dict" + i);
        else DataCoder.LoadValue<int>("number" + i);
    }

    private static void Tell(string what, long start) => Console.WriteLine($"{what,-50} {Stopwatch.GetElapsedTime(start).TotalMilliseconds,8:0.000} ms");
}
