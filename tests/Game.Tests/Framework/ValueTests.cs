namespace Lanternwood.Game.Tests;

public sealed class ValueTests : GameWorld {
    [Theory]
    [InlineData(3_723_000, "hms", ":", false, "01:02:03")]
    [InlineData(3_723_000, "hms", "时分秒", false, "01时02分03秒")]
    [InlineData(125_000, "hms", ":", true, "02:05")]
    [InlineData(125_000, "hms", "时分秒", true, "02分05秒")]
    [InlineData(90_000_000, "dh", ":", false, "1:01")]
    [InlineData(442_800_000, "h", ":", false, "123")]
    [InlineData(0, "hms", "时分秒", true, "")]
    [InlineData(61_007, "mst", ":", false, "01:01:007")]
    public void Countdowns(long milliseconds, string units, string delims, bool ignoreLeftZero, string text) {
        var span = new TimestampFormator(milliseconds, units.Contains('s'), units.Contains('m'), units.Contains('h'), units.Contains('d'), units.Contains('t'));
        Assert.Equal(text, span.ToFormatString([.. delims.Select(d => d.ToString())], true, ignoreLeftZero));
    }

    [Fact]
    public void The_largest_unit_takes_all_above_it_and_others_keep_their_value() {
        var span = new TimestampFormator(90_061_001, true, true, true, true, true);
        Assert.Equal((1, 1, 1, 1, 1L), (span.D, span.H, span.M, span.S, span.MS));
        span.Format(false, true, true, false, false);
        Assert.Equal((1, 25, 1, 1, 1L), (span.D, span.H, span.M, span.S, span.MS));
    }

    [Theory]
    [InlineData(10, 0, 95, 1, 100)]
    [InlineData(-10, 1, 0, 0.01667, 10)]
    [InlineData(-10, 1, 95, 0.01667, 96)]
    [InlineData(0, 1, 95, 1, 95)]
    public void A_number_on_show_runs_after_the_real_one(double rate, double least, double shown, double seconds, double then) {
        var number = new StepNumber(false, rate, least) { RealNumber = 100, DisplayNumber = shown, AffectWithTimeScale = true };
        Time.Scale = 10;
        Loop.Frame((float)seconds / 10);
        number.Step();
        Assert.Equal(then, number.DisplayNumber, 0.001);
    }

    [Fact]
    public void A_number_steps_itself_and_flags_wrap_at_32() {
        _ = PerFrameCallbacker.Instance;
        var number = new StepNumber(true, 100, 0) { RealNumber = 10 };
        Frames(20);
        Assert.True(number.IsReachRealNumber);
        number.StopAutoStep();
        number.RealNumber = 20;
        Frames(5);
        Assert.Equal(10, number.DisplayNumber);

        var flags = new IntBitSwitch();
        flags.SetSwitch(1, true);
        Assert.True(flags.IsSwitchEnabled(33));
        flags.SetSwitch(33, false);
        Assert.False(flags.IsSwitchEnabled(1));
    }

    [Fact]
    public void Tolerant_look_ups() {
        ExpectErrors("Can not convert");
        Assert.Equal((12, 0, 0, 0), ("12".TryParseTo<int>(), "-".TryParseTo<int>(), "".TryParseTo<int>(), "99999999999".TryParseTo<int>()));
        Assert.Equal((false, false, true, true), ("0".TryParseTo<bool>(), "".TryParseTo<bool>(), "true".TryParseTo<bool>(), "False".TryParseTo<bool>()));
        Assert.Empty(Lines);
        Assert.ThrowsAny<Exception>(() => "x".ParseTo<int>());
        Assert.Contains(Lines, l => l.StartsWith("DataCoder: Can not convert your \"x\" to"));

        var map = new Dictionary<string, string> { ["a"] = new string('x', 2) };
        Assert.True(map.TryAddOrReplaceValue("a", new string('x', 2)));
        Assert.False(map.TryAddOrReplaceValue("a", map["a"]));
        Assert.False(new Dictionary<string, int> { ["a"] = 5 }.TryAddOrReplaceValue("a", 5));

        var seen = new List<int>();
        new[] { 1, 2, 3 }.ForEachQuick((_, element) => { seen.Add(element); return element != 2; }, true);
        Assert.Equal([3, 2], seen);
    }
}
