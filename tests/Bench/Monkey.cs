namespace Lanternwood.Bench;

/// <summary>Random presses, half on a new and half on a rich profile: "Monkey 200000", with a seed behind it if not 1.</summary>
public sealed class Monkey : IBench {
    public void Run() {
        int[] numbers = [.. Environment.GetCommandLineArgs().Where(static word => word.All(char.IsAsciiDigit)).Select(int.Parse)];
        int presses = numbers.FirstOrDefault(2000);
        ulong seed = (ulong)numbers.Skip(1).FirstOrDefault(1);
        List<string> errors = [], deadEnds = [];
        HashSet<string> all = [], seen = [];
        foreach (bool isRich in (bool[])[false, true]) {
            var folder = Directory.CreateTempSubdirectory("lanternwood-monkey-");
            using (var monkey = new Bot.Monkey(folder.FullName, seed, isRich)) {
                monkey.Press(presses / 2);
                errors.AddRange(monkey.Errors);
                deadEnds.AddRange(monkey.DeadEnds);
                all.UnionWith(monkey.AllPanels);
                seen.UnionWith(monkey.SeenPanels);
            }
            folder.Delete(recursive: true);
        }
        foreach (var same in errors.Concat(deadEnds).GroupBy(FirstLineWithoutNumbers)) Console.WriteLine($"{same.Count()} x {same.First()}");
        Console.WriteLine("not seen: " + string.Join(' ', all.Except(seen).Order()));
        Console.WriteLine($"monkey: {presses} presses, {all.Intersect(seen).Count()} of {all.Count} panels seen, errors: {errors.Count}, stuck: {deadEnds.Count}");
    }

    private static string FirstLineWithoutNumbers(string finding) => string.Concat(finding.Split('\n')[0].Where(static letter => !char.IsDigit(letter)));
}
