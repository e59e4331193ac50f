using Lanternwood.Bot;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// A new player's way to the end of hell chapter 1, which takes some minutes. "Campaign 5 2 average Elsa" stops after 5 days at the
/// latest, plays from seed 2 with average skill, and saves for Elsa. A player is a novice, average or careful. The campaign ends early
/// where a chapter is too hard for him. A path names a folder that keeps each evening's data in a folder of its own; with the path of
/// such an evening, alone or beside the other, the campaign goes on from there. With the word "all" it goes on to the end of hell.
/// </summary>
public sealed class Campaign : IBench {
    private const int MaxDays = 60, MaxRunsPerChapter = 40;
    private const int RoomsPerRank = 10, LastChapter = 7;

    private static readonly Dictionary<string, Func<Walker>> players = new() {
        ["novice"] = static () => Walker.Novice,
        ["average"] = static () => Walker.Average,
        ["careful"] = static () => Walker.Careful,
    };

    public void Run() {
        string[] args = Environment.GetCommandLineArgs()[1..];
        int[] numbers = [.. args.Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse)];
        int days = numbers.FirstOrDefault(MaxDays);
        var favourite = Enum.GetValues<PlayerRole>().Cast<PlayerRole?>().FirstOrDefault(hero => args.Contains($"{hero}", StringComparer.OrdinalIgnoreCase));
        var folder = Directory.CreateTempSubdirectory("lanternwood-campaign-");
        string[] paths = [.. args.Where(static word => word.Contains('/'))];
        string? start = paths.FirstOrDefault(static path => int.TryParse(Path.GetFileName(path), out _));
        string? evenings = paths.FirstOrDefault(path => path != start);
        int daysBefore = start is null ? 0 : int.Parse(Path.GetFileName(start));
        if (start is not null) Copy(start, folder.FullName);
        var player = args.Select(players.GetValueOrDefault).FirstOrDefault(static found => found is not null);
        var campaign = new Bot.Campaign(folder.FullName, seed: (ulong)numbers.Skip(1).FirstOrDefault(1), favourite, player, daysBefore) {
            LastHellChapter = args.Contains("all") ? LastChapter : 1,
        };
        while (campaign.Days.Count < days && !campaign.IsOver && !IsStuck(campaign)) {
            var day = campaign.PlayDay();
            PrintDay(day);
            if (evenings is not null) Copy(folder.FullName, Path.Combine(evenings, $"{day.Number}"));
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

    private static IEnumerable<IGrouping<Bot.Campaign.Goal, Bot.Campaign.Attempt>> RunsByChapter(Bot.Campaign campaign) =>
        campaign.Attempts.Where(static run => run.Goal != Bot.Campaign.Goal.Endless).GroupBy(static run => run.Goal);

    private static bool IsStuck(Bot.Campaign campaign) => RunsByChapter(campaign).Any(static runs => runs.Count() > MaxRunsPerChapter);

    private static void PrintDay(CampaignDay day) {
        var rooms = day.Attempts.GroupBy(static run => run.Goal).Select(static same => $"{same.Key}: {string.Join(' ', same.Select(static run => run.Rooms))}");
        Console.WriteLine($"day {day.Number}: rooms in {string.Join(", ", rooms)}");
        foreach (var run in day.Attempts) Console.WriteLine($"  {run.Goal}: room {run.Rooms}{(run.IsPassed ? ", passed" : "")}; {run.Strength}; {Hits(run)}");
        Console.WriteLine("  did " + string.Join(", ", day.Done.Select(static chore => $"{chore.Key} {chore.Value}")));
        Console.WriteLine($"  {day.Hero}; {day.Purse}");
        foreach (string error in day.Errors.Distinct()) Console.WriteLine("  ERROR " + error);
    }

    /// <summary>For every ten rooms the number of hits, and the health that they took on average and at most.</summary>
    private static string Hits(Bot.Campaign.Attempt run) => string.Join(", ", run.Wounds.GroupBy(static wound => (wound.Level - 1) / RoomsPerRank).Select(static hits =>
        $"{hits.Key * RoomsPerRank + 1}+: {hits.Count()} x {hits.Average(static hit => hit.Lost):0%} <{hits.Max(static hit => hit.Lost):0%} {hits.MaxBy(static hit => hit.Lost)!.By}"));

    private static void PrintChapters(Bot.Campaign campaign) {
        Console.WriteLine("chapter    day  runs  rooms by thirds  boss fights of the last run");
        foreach (var runs in RunsByChapter(campaign)) {
            var last = runs.Last();
            int day = campaign.Days.Find(day => day.Attempts.Contains(last))!.Number;
            string rooms = string.Join(' ', runs.Chunk((runs.Count() + 2) / 3).Select(static third => $"{third.Average(static run => run.Rooms),4:0}"));
            string fights = string.Join(' ', last.BossSeconds.Select(static seconds => $"{seconds:0}"));
            Console.WriteLine($"{runs.Key,-9} {(last.IsPassed ? day : "-"),4} {runs.Count(),5}  {rooms,-15}  {fights} s, {last.Hero}");
        }
    }
}
