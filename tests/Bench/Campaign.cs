using Lanternwood.Bot;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// A new player's way to the end of hell chapter 1, which takes some minutes. "Campaign 5 2 Elsa" stops after 5 days at the latest,
/// plays from seed 2, and saves for Elsa. "--keep DIR" keeps what each morning begins with: DIR/day-9 is the data folder of day 9.
/// </summary>
public sealed class Campaign : IBench {
    private const int MaxDays = 60;

    public void Run() {
        string[] args = Environment.GetCommandLineArgs()[1..];
        int[] numbers = [.. args.Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse)];
        int days = numbers.FirstOrDefault(MaxDays);
        var favourite = Enum.GetValues<PlayerRole>().Cast<PlayerRole?>().FirstOrDefault(hero => args.Contains($"{hero}", StringComparer.OrdinalIgnoreCase));
        string? kept = args.SkipWhile(static word => word != "--keep").ElementAtOrDefault(1);
        var folder = Directory.CreateTempSubdirectory("lanternwood-campaign-");
        var campaign = new Bot.Campaign(folder.FullName, seed: (ulong)numbers.Skip(1).FirstOrDefault(1), favourite);
        while (campaign.Days.Count < days && !campaign.IsOver) {
            PrintDay(campaign.PlayDay());
            if (kept is not null) Copy(folder.FullName, Path.Combine(kept, $"day-{campaign.Days.Count + 1}"));
        }
        folder.Delete(recursive: true);
        PrintChapters(campaign);
        Console.WriteLine($"campaign: {campaign.Days.Count} days, {campaign.Attempts.Count()} runs, errors: {campaign.Days.Sum(static day => day.Errors.Count)}");
    }

    private static void Copy(string from, string to) {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories)) {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    private static void PrintDay(CampaignDay day) {
        var rooms = day.Attempts.GroupBy(static run => run.Goal).Select(static same => $"{same.Key}: {string.Join(' ', same.Select(static run => run.Rooms))}");
        Console.WriteLine($"day {day.Number}: rooms in {string.Join(", ", rooms)}");
        Console.WriteLine("  did " + string.Join(", ", day.Done.Select(static chore => $"{chore.Key} {chore.Value}")));
        Console.WriteLine($"  {day.Hero}; {day.Purse}");
        foreach (string error in day.Errors.Distinct()) Console.WriteLine("  ERROR " + error);
    }

    private static void PrintChapters(Bot.Campaign campaign) {
        Console.WriteLine("chapter    day  runs  boss fights of the last run");
        foreach (var runs in campaign.Attempts.Where(static run => run.Goal != Bot.Campaign.Goal.Endless).GroupBy(static run => run.Goal)) {
            var last = runs.Last();
            int day = campaign.Days.Find(day => day.Attempts.Contains(last))!.Number;
            string fights = string.Join(' ', last.BossSeconds.Select(static seconds => $"{seconds:0}"));
            Console.WriteLine($"{runs.Key,-9} {(last.IsPassed ? day : "-"),4} {runs.Count(),5}  {fights} s, {last.Hero}");
        }
    }
}
