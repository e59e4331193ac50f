namespace Lanternwood.Game;

/// <summary>
/// A stopwatch on the engine's real clock: it stands still while the game lies in the background, and a game that is
/// stepped by hand keeps its own time.
/// </summary>
public sealed class VekStopwatch {
    private long counted, started;

    public bool IsRunning { get; private set; }

    /// <summary>In units of 100 ns.</summary>
    public long ElapsedTicks => counted + (IsRunning ? Time.RealTicks - started : 0);
    public long ElapsedMilliseconds => ElapsedTicks / TimeSpan.TicksPerMillisecond;
    public long ElapsedSeconds => ElapsedTicks / TimeSpan.TicksPerSecond;

    public void Start() {
        if (IsRunning) return;
        started = Time.RealTicks;
        IsRunning = true;
    }

    public void Stop() {
        counted = ElapsedTicks;
        IsRunning = false;
    }

    public void Reset() {
        counted = 0;
        IsRunning = false;
    }

    public void Restart() {
        Reset();
        Start();
    }
}
