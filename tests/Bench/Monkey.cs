using Lanternwood.Bot;

namespace Lanternwood.Bench;

/// <summary>
/// Random presses on one profile after the other, each on a save of its own: "Monkey 200000", with a seed behind it if not 1. A finding
/// names its own seed; with that as a third number, only its save is played again.
/// </summary>
public sealed class Monkey : IBench {
    private const int MostPressesPerSave = 5000, SavesPerSeed = 1000;

    public void Run() {
        int[] numbers = [.. Environment.GetCommandLineArgs().Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse)];
        int presses = numbers.FirstOrDefault(2000);
        int firstSeed = numbers.Skip(1).FirstOrDefault(1) * SavesPerSeed;
        int pressesPerSave = Math.Min(MostPressesPerSave, (presses + 1) / 2);
        var report = new MonkeyReport();
        for (int save = 0; save * pressesPerSave < presses; save++) {
            if (numbers is [_, _, int only] && only != firstSeed + save) continue;
            using var monkey = new Bot.Monkey(MonkeyProfile.All[save % MonkeyProfile.All.Count], (ulong)(firstSeed + save), report);
            monkey.Press(Math.Min(pressesPerSave, presses - save * pressesPerSave));
            Console.Error.WriteLine(report);
        }
        foreach (string finding in report.Findings) Console.WriteLine(finding);
        foreach (var (panel, reason) in PanelCensus.OutOfReach) Console.WriteLine($"not counted: {panel}: {reason}");
        foreach (string panel in report.Panels.Unseen) Console.WriteLine($"not seen: {panel}");
        Console.WriteLine(report);
    }
}
