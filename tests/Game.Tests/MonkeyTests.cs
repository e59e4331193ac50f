using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class MonkeyTests {
    [Fact]
    public void Random_presses_on_a_new_and_a_rich_profile_find_nothing() {
        var report = new MonkeyReport();
        foreach (var profile in (MonkeyProfile[])[MonkeyProfile.New, MonkeyProfile.Rich]) {
            using var monkey = new Monkey(profile, seed: 1, report);
            monkey.Press(750);
        }
        Assert.True(!report.Findings.Any(), string.Join('\n', report.Findings));
        Assert.InRange(report.Panels.SeenCount, 20, report.Panels.Count);
    }
}
