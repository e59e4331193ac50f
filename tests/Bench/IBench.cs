using System.Diagnostics;

namespace Lanternwood.Bench;

/// <summary>Prints figures about one thing. Each has a file of its own.</summary>
public interface IBench {
    void Run();

    /// <summary>Milliseconds that this thread has had a core, where the system tells: on a busy machine the clock says little.</summary>
    static double ThreadMilliseconds() =>
        File.Exists("/proc/thread-self/schedstat") ? double.Parse(File.ReadAllText("/proc/thread-self/schedstat").Split(' ')[0]) / 1e6 : double.NaN;

    /// <summary>Median time of one call and the bytes it leaves behind, after a warm-up.</summary>
    static void Measure(string what, Action call, int times = 600) {
        // Code is compiled anew, faster, while it runs: that takes a few rounds.
        for (int round = 0; round < 5; round++) {
            for (int i = 0; i < times; i++) call();
            Thread.Sleep(150);
        }
        var spans = new double[times];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < times; i++) {
            long start = Stopwatch.GetTimestamp();
            call();
            spans[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(spans);
        Console.WriteLine($"{what,-50} {spans[times / 2],8:0.000} ms   {bytes / times,6} bytes");
    }
}
