using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class MonkeyTests {
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Random_presses_meet_no_error_and_no_dead_end(bool isRich) {
        var folder = Directory.CreateTempSubdirectory("lanternwood-monkey-");
        using (var monkey = new Monkey(folder.FullName, seed: 1, isRich)) {
            monkey.Press(500);
            Assert.True(monkey.Errors.Count + monkey.DeadEnds.Count == 0, string.Join('\n', monkey.Errors.Concat(monkey.DeadEnds)));
            Assert.InRange(monkey.SeenPanels.Count, 5, int.MaxValue);
        }
        folder.Delete(recursive: true);
    }
}
