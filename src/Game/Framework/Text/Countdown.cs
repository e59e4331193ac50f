namespace Lanternwood.Game;

public static class Countdown {
    /// <summary>"26h3m0s": days count as hours.</summary>
    public static string ToCountdown(this TimeSpan left) => $"{(int)left.TotalHours}h{left.Minutes}m{left.Seconds}s";
}
