using System.Diagnostics;
using System.Runtime.InteropServices;
using Lanternwood.Engine;
using Lanternwood.Game;
using Lanternwood.Services;

namespace Lanternwood.Bench;

/// <summary>What the upload at a run's start costs the main thread.</summary>
public sealed class CloudSave : IBench {
    private const int Keys = 2000, Uploads = 9;

    public void Run() {
        string folder = Directory.CreateTempSubdirectory("lanternwood-").FullName;
        Startup.Reset();
        DataFolderLock.Take(folder);
        Loop.Init(Resources.Locate());
        Background.IsAwaited = false;
        ServiceSettings.Init(BuiltInServices.Open);
        VekUtils.Init();
        Log.ErrorsOnly = true;
        for (int i = 0; i < Keys; i++) DataCoder.SaveValue("record" + i, new Saving.Piece { level = i });
        GameLoginManager.LogIn(type: 1);
        MainThreadTime(static () => { }, static () => !GameLoginManager.IsInLoginOrOut);
        DataCoder.Flush();

        var times = new List<(double Sum, double Longest)>();
        for (int i = 0; i < Uploads; i++) {
            PerFrameCallbacker.TotalPlayedTimeBoost(60);
            SyncCloudSaveQueryResult? result = null;
            times.Add(MainThreadTime(() => VekGameService.UploadSave(answer => result = answer, autoSignInIfNeeded: false), () => result is not null));
            if (result != SyncCloudSaveQueryResult.UploadSuccess) Console.WriteLine($"the upload ended with {result}");
        }
        Print($"upload of {Keys} keys: the first, at the login", times[0]);
        Print("  later ones, at a run's start: median", times.Skip(1).Order().ElementAt(Uploads / 2));
        Loop.End();
        Startup.Reset();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Milliseconds of the call and of all frames until the end, and of the longest of them.</summary>
    private static (double Sum, double Longest) MainThreadTime(Action start, Func<bool> isOver) {
        List<double> spans = [Milliseconds(start)];
        while (!isOver()) {
            Thread.Sleep(16);
            spans.Add(Milliseconds(static () => Loop.Frame(1 / 60f)));
        }
        return (spans.Sum(), spans.Max());
    }

    private static double Milliseconds(Action action) {
        double start = ThreadMilliseconds();
        action();
        return ThreadMilliseconds() - start;
    }

    /// <summary>On Linux this thread's processor time, which a busy machine does not stretch; elsewhere the wall clock.</summary>
    private static double ThreadMilliseconds() {
        const int ThreadClock = 3;
        long[] time = new long[2];
        if (OperatingSystem.IsLinux() && clock_gettime(ThreadClock, time) == 0) return time[0] * 1e3 + time[1] / 1e6;
        return Stopwatch.GetElapsedTime(0).TotalMilliseconds;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, [Out] long[] secondsAndNanoseconds);

    private static void Print(string what, (double Sum, double Longest) time) =>
        Console.WriteLine($"{what,-50} {time.Sum,8:0.000} ms on the main thread, at most {time.Longest:0.000} ms in one frame");
}
