using System.Diagnostics;

namespace Lanternwood.Game.Tests;

public sealed class KillTests : GameWorld {
    private const int Keys = 30;

    /// <summary>A game of its own process that does nothing but save, until it is killed.</summary>
    internal static int SaveForEver(string folder) {
        if (!DataFolderLock.Take(folder)) return 1;
        DataCoder.Init();
        for (int round = DataCoder.LoadValue<int>("key0") + 1; ; round++) {
            for (int i = 0; i < Keys; i++) DataCoder.SaveValue("key" + i, round);
            DataCoder.SaveValue("text", string.Concat(Enumerable.Repeat($"{round};", 5000)));
            DataCoder.SaveValue("new" + round, round);
            DataCoder.RemoveKey("new" + (round - 5));
            DataCoder.CheckDirtyToSaveKeys();
            if (round % 3 != 0) continue;
            DataCoder.Flush();
            Console.WriteLine(round);
        }
    }

    [Fact]
    public void A_kill_at_any_moment_loses_nothing() {
        DataCoder.SaveValue("untouched", "since the first day");
        var random = new Random(5);
        int last = 0;
        for (int kill = 0; kill < 12; kill++) {
            Startup.Reset();
            int written = RunAndKill(random.Next(40));
            Start();
            int round = DataCoder.LoadValue<int>("key0");
            Assert.InRange(round, Math.Max(written, last + 1), int.MaxValue);
            // A frame's saves are there all or none, whichever frame was the last.
            Assert.All(Enumerable.Range(0, Keys), i => Assert.Equal(round, DataCoder.LoadValue<int>("key" + i)));
            Assert.Equal(string.Concat(Enumerable.Repeat($"{round};", 5000)), DataCoder.LoadValue<string>("text"));
            Assert.Equal(Enumerable.Range(round - 4, 5).Where(n => n > 0), DataCoder.GetAllKeys().Where(k => k.StartsWith("new")).Select(DataCoder.LoadValue<int>).Order());
            Assert.Equal("since the first day", DataCoder.LoadValue<string>("untouched"));
            last = round;
        }
        Assert.Empty(Lines);
    }

    /// <summary>The last round that the process knew to be on the disk.</summary>
    private int RunAndKill(int milliseconds) {
        var start = new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, "save-for-ever", Folder("data")]) { RedirectStandardOutput = true };
        using var game = Process.Start(start)!;
        string? line = game.StandardOutput.ReadLine();
        Thread.Sleep(milliseconds);
        game.Kill();
        int written = int.Parse(line!);
        while ((line = game.StandardOutput.ReadLine()) is not null) int.TryParse(line, out written);
        game.WaitForExit();
        return written;
    }
}
