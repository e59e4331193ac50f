using System.Diagnostics;

namespace Lanternwood.Bench;

internal static class Figures {
    /// <summary>Prints how long one call takes and what it allocates, once it runs warm.</summary>
    public static void Measure(string what, int calls, Action call) {
        for (int i = 0; i < calls; i++) call();
        double[] times = new double[calls];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < calls; i++) {
            long start = Stopwatch.GetTimestamp();
            call();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(times);
        Console.WriteLine(FormattableString.Invariant(
            $"{what,-60} median {times[calls / 2]:0.000} ms, worst of 100 {times[calls * 99 / 100]:0.000} ms, {bytes / calls} bytes"));
    }
}
