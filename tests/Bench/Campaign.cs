namespace Lanternwood.Bench;

/// <summary>A new player's first days: "Campaign 30", with a seed behind it if not 1. It ends sooner once hell chapter 1 is passed.</summary>
public sealed class Campaign : IBench {
    public void Run() {
        int[] numbers = [.. Environment.GetCommandLineArgs().Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse)];
        int days = numbers.FirstOrDefault(2);
        var folder = Directory.CreateTempSubdirectory("lanternwood-campaign-");
        var campaign = new Bot.Campaign(folder.FullName, seed: (ulong)numbers.Skip(1).FirstOrDefault(1));
        while (campaign.Day < days && !campaign.IsOver) {
            int known = campaign.Errors.Count;
            campaign.PlayDay();
            PrintDay(campaign);
            foreach (string error in campaign.Errors.Skip(known).Distinct()) Console.WriteLine("  " + error);
        }
        folder.Delete(recursive: true);
        Console.WriteLine("done: " + string.Join(", ", campaign.Done.Select(static chore => $"{chore.Key} {chore.Value}")));
        foreach (var runs in campaign.Attempts.Where(static run => !run.IsGuided).GroupBy(static run => run.Goal)) {
            string end = runs.Last().IsPassed ? $"passed on day {runs.Last().Day}" : $"not passed, best room {runs.Max(static run => run.Rooms)}";
            Console.WriteLine($"{runs.Key,-9} {runs.Count(),3} runs, {end}");
        }
        Console.WriteLine($"campaign: {campaign.Day} days, {campaign.Attempts.Count} runs, errors: {campaign.Errors.Count}");
    }

    private static void PrintDay(Bot.Campaign campaign) {
        var runs = campaign.Attempts.FindAll(run => run.Day == campaign.Day);
        if (runs is not [.., var last]) return;
        var rooms = runs.GroupBy(static run => run.IsGuided ? "guided" : $"{run.Goal}").Select(static same => $"{same.Key}: {string.Join(' ', same.Select(static run => run.Rooms))}");
        Console.WriteLine($"day {campaign.Day}: rooms in {string.Join(", ", rooms)}; level {last.AccountLevel}, health {last.Stats.Health}, attack {last.Stats.Attack}, {last.Coins} coins, {last.Diamonds} diamonds");
    }
}
