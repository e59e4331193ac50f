namespace Lanternwood.Bot;

/// <summary>Moves the trusted time and the device's clock together. From there both run on with the frames.</summary>
public static class TestClock {
    /// <summary>Every test begins here, so that a few hours more are still the same day.</summary>
    public static readonly DateTimeOffset Noon = new(2026, 5, 5, 12, 0, 0, TimeSpan.Zero);

    public static void Set(DateTimeOffset time) {
        WebTime.Trust(time);
        var last = time;
        // A restart forgets the trusted time, and the next game takes it from this clock.
        Device.Clock = () => last;
        Loop.Ending += () => last = WebTime.IsWebTimeAvailable ? Now : last;
    }

    public static void Advance(TimeSpan span) => Set(Now + span);

    private static DateTimeOffset Now => new DateTimeOffset(WebTime.Now).ToOffset(WebTime.timeZoneSpan);
}
