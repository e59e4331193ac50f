using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

public sealed class CampaignTests : IDisposable {
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("lanternwood-");

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public void The_first_two_days_go_from_an_empty_folder_past_chapter_one() {
        Startup.Reset();
        var campaign = new Campaign(folder.FullName, seed: 1);
        CampaignDay[] days = [campaign.PlayDay(), campaign.PlayDay()];
        Assert.Empty(days.SelectMany(static day => day.Errors));
        Assert.False(days[0].Attempts[0].IsPassed);
        Assert.Contains(campaign.Attempts, static run => run is { Goal.Chapter: 1, IsPassed: true });
        Assert.All(days, static day => Assert.Contains("upgrade", day.Done.Keys));
        string[] chores = ["level reward", "chapter reward", "task", "achievement", "ad chest", "talent", "wear", "merge", "expedition"];
        Assert.Empty(chores.Except(days.SelectMany(static day => day.Done.Keys)));
    }
}
