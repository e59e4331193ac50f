namespace Lanternwood.Game;

public static class Countdown {
    /// <summary>"26h3m0s" in the player's language: days count as hours.</summary>
    public static string ToCountdown(this TimeSpan left) => "{0}h{1}m{2}s".ToText((int)left.TotalHours, left.Minutes, left.Seconds);
}
